#pragma once
// Ads for those who play at a desktop: plain cards, which count down where the player has to wait. For
// developers and tests they also go wrong in all the ways in which ads do.

#include <cstdint>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class PretendedAd : uint8_t {
    Good,        // a video is paid for once it was seen to its end
    Failing,     // can't be shown
    Hanging,     // is shown, and nobody hears of it again
    PayingLate,  // seconds after it was closed
    Unpaid
};
ENUM_NAMES(PretendedAd, Good, Failing, Hanging, PayingLate, Unpaid)

void PretendAds(PretendedAd kind = PretendedAd::Good);  // from now on

}  // namespace game
