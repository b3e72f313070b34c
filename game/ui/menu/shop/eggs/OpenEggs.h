#pragma once
// Opens what was bought of eggs and trunks before the player's eyes: the egg shakes and bursts, and each of
// its rewards comes out of it. They are the player's already.

#include <vector>

#include "engine/scene/Routine.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace engine {
struct Picture;
}

namespace game {

void OpenEggs(const Picture* egg, std::vector<WSRewardData> rewards);
bool IsOpeningEggs();  // nothing is sold meanwhile

}  // namespace game
