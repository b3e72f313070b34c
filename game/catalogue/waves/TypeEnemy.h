#pragma once
// The kinds of enemies. Statistics, drop rates, quests and tables in the menu know them by these numbers:
// Monster_01 to 53 are 11 to 63, Boss01 to 10 1001 to 1010, MiniBoss_01 to 49 3001 to 3049, their easy ones
// 4001 on, and EasyBoss_01 to 49 5001 on.

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class TypeEnemy : int {
    Unknown = 0,
    Monster_MagicChest = 1,
    EventMonster_01 = 2001,
};
const EnumNames& NamesOf(TypeEnemy);

constexpr TypeEnemy Monster(int number) { return static_cast<TypeEnemy>(10 + number); }

}  // namespace game
