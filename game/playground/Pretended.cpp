/*
 * Replaces the platform's rewarded ad by one that counts as loaded and, when shown, answers true
 * after 5.5 real seconds without showing anything.
 */
#include "game/playground/Pretended.h"

#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "platform/RewardedAd.h"

namespace game {

static Routine PlayVideo(Answer<bool> watched) {
    co_await RealSeconds(5.5);
    watched(true);
}

void PretendVideos() {
    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    ad.show = [] {
        const Answer<bool> watched;
        World::Current().routines.Start(PlayVideo(watched));
        return Request<bool>(watched);
    };
}

}  // namespace game
