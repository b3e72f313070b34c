#pragma once
// How far the player is in each achievement. What it asks for stands in the catalogue.

#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct WSAchievementDetail {
    int achievementId = 0;
    int currentValue = 0;
    bool isClaimedReward = false;
    FIELDS(WSAchievementDetail, achievementId, currentValue, isClaimedReward)
};

struct AchievementData {
    std::vector<WSAchievementDetail> achievements;
    FIELDS(AchievementData, achievements)
};

}  // namespace game
