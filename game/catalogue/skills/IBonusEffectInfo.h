#pragma once
// What a ship gives to the whole hangar as it evolves: so many percent more for itself, for pets, or for
// both.

#include <string>

#include "game/catalogue/Kinds.h"

namespace game {

struct IBonusEffectInfo {
    BonusEffectType myType{};
    BonusEffectTarget myTarget{};
    float statValue = 0;  // percent
    FIELDS(IBonusEffectInfo, myType, myTarget, statValue)

    std::string NameTerm() const;  // what grows
    std::string TagTerm() const;   // for whom
    std::string Description() const;
};

}  // namespace game
