#pragma once
// Presents what the player has just got: one thing in its light, several together on a festive table. Whoever
// wants to go on waits for it; it is seen whatever becomes of who asked.
//
//     co_await ShowRewards(ReceiveReward(today.rewards, today.isTaken));

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Routine.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

struct HandedOver {
    std::string words;                   // in place of what a single thing says of itself
    std::optional<engine::Vec2> letter;  // where the letter is that brings them, in the world
    bool isHatched = false;              // they come out of an egg or a chest that the player saw open
};

Routine ShowRewards(std::vector<WSRewardData> rewards, HandedOver by = {});

}  // namespace game
