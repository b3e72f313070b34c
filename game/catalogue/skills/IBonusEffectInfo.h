#pragma once
// What a ship gives to the whole hangar as it evolves: so many percent more for ships, for pets, or for both.
// The table is assets/tables/bonusEffects.json.

#include <string>

#include "engine/draw/pictures/Picture.h"
#include "game/core/Kinds.h"

namespace game {

struct IBonusEffectInfo {
    BonusEffectType myType{};
    BonusEffectTarget myTarget{};
    const Picture* avatar = nullptr;
    float statValue = 0;  // percent
    FIELDS(IBonusEffectInfo, myType, myTarget, avatar, statValue)

    static const IBonusEffectInfo* Of(BonusEffectType type, BonusEffectTarget target);  // null for none
    std::string NameTerm() const;                                                       // what grows
    std::string TagTerm() const;                                                        // for whom
    std::string DescriptionTerm() const;
    std::string Description() const;
};

}  // namespace game
