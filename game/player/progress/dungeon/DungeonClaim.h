#pragma once
// What a stage of the ship's dungeons brings today, and how who has all its stars takes that without flying.
//
//     const DungeonClaim taken = ClaimStageNow();
//     if (taken.status == DungeonClaim::Status::Successful) co_await ShowRewards(taken.rewards);

#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

// Of the stage that is chosen, for so many stars: what it is was drawn for the day, how much of it the stars
// say.
std::vector<WSRewardData> RewardsOfStage(int stars);

struct DungeonClaim {
    enum class Status { Unknown, Successful, NotEnoughStars, NoneLeftToday, NotEnoughDiamond };
    Status status{};
    int price = 0;                        // in diamonds
    std::vector<WSRewardData> rewards{};  // that the player has by now
};
DungeonClaim CanClaimStage();  // as it would be
DungeonClaim ClaimStageNow();

}  // namespace game
