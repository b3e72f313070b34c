#pragma once
// The player's own levels: the experience that each takes, what it gives, and how much stamina there is. The
// table is assets/tables/playerLevels.json.

#include <vector>

#include "game/catalogue/Kinds.h"
#include "game/core/Table.h"
#include "game/save/ItemData.h"

namespace game {

struct LevelUpInfo {
    struct LevelInfo {  // the first leads from level 1 to 2
        int expNeededToNextLevel = 0;
        std::vector<StackableItemData> rewards;
        FIELDS(LevelInfo, expNeededToNextLevel, rewards)
    };
    int maxStamina = 10, maxStaminaIncreasePerLevel = 1;
    int timeFor1Stamina = 0;  // seconds
    std::vector<LevelInfo> levelInfos;
    FIELDS(LevelUpInfo, maxStamina, maxStaminaIncreasePerLevel, timeFor1Stamina, levelInfos)

    static const LevelUpInfo& Instance() { return Table<LevelUpInfo>("playerLevels"); }

    int MaxLevel() const { return static_cast<int>(levelInfos.size()) + 1; }
    bool IsLevelMaxed(int level) const { return level >= MaxLevel(); }
    int GetExpForLevel(int level) const;  // to leave it; beyond the last one it stays

    // For having reached a level. Soul stones of "any ship" and of "the first ship" become those of one.
    std::vector<StackableItemData> GenerateLevelUpReward(int newLevel, MountType originalMountType) const;
};

}  // namespace game
