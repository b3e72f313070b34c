/*
 * Hands out pictures by address, downloading one only when it is not there yet. The first to ask
 * starts the download and others join its waiting list; the reply is decoded in the background,
 * and Finish keeps the picture and tells those whose owner still lives.
 */
#include "engine/net/Photos.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/files/Background.h"
#include "engine/net/Http.h"

namespace engine {

Photos::Photos(World& world) {  // which both outlive it
    world.Get<Http>();
    world.Get<Background>();
}

void Photos::Ask(const Referable* owner, const std::string& address, Told told) {
    for (auto& [other, photo] : photos)
        std::erase_if(photo.waiting, [&](const Waiting& one) { return one.owner.Is(owner); });
    if (address.empty()) return;
    Photo& photo = photos[address];
    if (photo.picture) return told(photo.picture);
    photo.waiting.push_back({OwnerLife(owner), std::move(told)});
    // True when somebody else has started the download already.
    if (std::exchange(photo.isOnItsWay, true)) return;

    send({.url = address, .isFromOutside = true, .longest = longest})
        .Then(&life, [this, address](const HttpReply& reply) {
            if (!reply.IsGood()) return Finish(address, nullptr);
            // A place that both calls share: the first writes the picture, the second reads it
            // afterwards.
            const auto made = std::make_shared<const Picture*>();
            Background::Current().Run(
                [=, file = reply.body] {
                    const auto* bytes = reinterpret_cast<const uint8_t*>(file.data());
                    *made = Pictures::Get().Decode("photo " + address, {bytes, file.size()});
                },
                [this, address, made] { Finish(address, *made); });
        });
}

void Photos::Finish(const std::string& address, const Picture* picture) {
    Photo& photo = photos[address];
    photo.picture = picture;
    photo.isOnItsWay = false;  // without a picture, the next one who asks tries again
    // The list is taken out first, because a listener may call Ask, which changes the waiting
    // lists.
    for (const Waiting& one : std::exchange(photo.waiting, {}))
        if (!one.owner.IsOver()) Guarded("showing a photo", [&] { one.told(picture); });
}

}  // namespace engine
