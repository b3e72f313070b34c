#pragma once
// What each run takes from outside when it begins: how generous its enemies are, and how they are shown. What
// stays as the game started with is in BattleConfig.

#include <string>

#include "engine/base/Type.h"
#include "game/catalogue/remote/Bounded.h"

namespace game {

struct RunConfig {
    bool showsHpBars = true;  // of enemies
    bool usesNewExplosions = true;
    std::string itemDropRates;  // of kinds of enemies, in place of their own: "11:0.5,34:0"
    Bounded<0.0f, 10.0f> goldDropMultiplier{1.2f};
    Bounded<0.0f, 10.0f> goldGravity{0.6f};
    Bounded<0.0f, 100.0f> percentRewardChest{100};  // of magic chests that may have the additional reward
    Bounded<0, 100> firstGunOfTutorial{0};

    FIELDS(RunConfig, Key(showsHpBars, "monster_hp_bar"), Key(usesNewExplosions, "monster_explosion"),
           Key(itemDropRates, "enemyDropItem"), Key(goldDropMultiplier, "gold_drop_multiplier"),
           Key(goldGravity, "gold_gravity"), Key(percentRewardChest, "ads_rewarded_box_appearance_rate"),
           Key(firstGunOfTutorial, "tutorial_gun_type"))
};

}  // namespace game
