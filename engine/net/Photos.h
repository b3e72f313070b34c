#pragma once
// Pictures from the net, such as the faces of other players, by their address, which anybody may have
// written: it must lead out into the internet. Each is downloaded once, bounded in bytes and pixels, made
// ready in the background, and kept until the program ends.
//
//     Photos::Current().Ask(face.Get(), friendly.photo, [this](const Picture* photo) {
//         if (photo) face->Show(photo);
//     });

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/net/Http.h"

namespace engine {

struct Picture;

class Photos : public Module {
  public:
    static constexpr size_t longest = 2 << 20;         // bytes
    using Told = std::function<void(const Picture*)>;  // none when it can't be had

    explicit Photos(World& world);
    static Photos& Current() { return World::Current().Get<Photos>(); }

    // Told at once where it is known already. Each owner waits for one photo at a time: asking for another,
    // or for an empty address, forgets the one before, so that a row of a list never gets the face of its
    // last content.
    void Ask(const Referable* owner, const std::string& address, Told told);

    std::function<Request<HttpReply>(HttpRequest)> send = Http::Ask;

  private:
    struct Waiting {
        OwnerLife owner;
        Told told;
    };
    struct Photo {
        const Picture* picture = nullptr;  // once it is there
        bool isOnItsWay = false;
        std::vector<Waiting> waiting;
    };
    void Finish(const std::string& address, const Picture* picture);

    std::map<std::string, Photo> photos;  // by address
    Referable life;                       // of whoever waits for a server
};

}  // namespace engine
