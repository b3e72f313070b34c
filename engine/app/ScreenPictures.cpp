/*
 * Holds requests for a picture of the screen until a frame is drawn, then reads it once for all of
 * them.
 */
#include "engine/app/ScreenPictures.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"

namespace engine {

void ScreenPictures::Ask(const Referable* owner, Take take) {
    asked.push_back({OwnerLife(owner), std::move(take)});
}

void ScreenPictures::TakeFrom(const Renderer& renderer) {
    const Image picture = renderer.Read();
    // The list is emptied first, so a callback that asks again waits for the next frame and
    // doesn't disturb this loop.
    for (const Asked& one : std::exchange(asked, {}))
        if (!one.owner.IsOver()) Guarded("taking a picture of the screen", [&] { one.take(picture); });
}

}  // namespace engine
