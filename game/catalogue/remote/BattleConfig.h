#pragma once
// How battles are tuned from outside. Read once, when the game starts; each run takes it into its plan, so
// that its rules never change under the player.

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/Type.h"
#include "game/catalogue/remote/Bounded.h"

namespace game {

// Other times between magic chests, for some maps.
struct MgChest {
    int From = 0, To = 0;  // the maps' numbers
    std::string Value;     // for each stage of a map: "20;30#25;35"
    FIELDS(MgChest, From, To, Value)

    Range GetMagicChestAt(int stage) const;  // seconds; 0 where nothing is said
};

struct CustomTimeSummonMagicChest {
    std::vector<MgChest> list;
    FIELDS(CustomTimeSummonMagicChest, Key(list, "MgChest"))
};

struct BattleConfig {
    bool increaseLevelOfOtherGuns = false;  // by an item of another gun
    bool useNewWavePatterns = true;
    Bounded<1, 20> specialSkillStack{4};          // charges that the skill button holds
    Bounded<0, 100000> stageUnlockMixedWave{10};  // until then, waves of the story have one pattern at a time
    bool enableEnemyHPBar = true;
    std::vector<int> enemiesWithoutHPBar{11, 40, 41, 43};  // by the numbers of their kinds
    CustomTimeSummonMagicChest customTimeMagicChest;
    FIELDS(BattleConfig, Key(increaseLevelOfOtherGuns, "increaseLvlDiffGun"),
           Key(useNewWavePatterns, "levelDesignAug23"), Key(specialSkillStack, "numStackSpecialSkill"),
           Key(stageUnlockMixedWave, "stageUnlockMixedWave"), Unsaved(enableEnemyHPBar),
           Key(enemiesWithoutHPBar, "enemyDisableHPBar"), Key(customTimeMagicChest, "customTimeMGChestStory"))

    static const BattleConfig& Current();  // as it was when the game started
    bool IsDisableHPBar(int enemyType) const;
    Range TimeOfMagicChests(int map, int stage) const;  // seconds; 0: as the map says
};

}  // namespace game
