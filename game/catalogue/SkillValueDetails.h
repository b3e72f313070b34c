#pragma once
// The rows of three passive skills whose bonus grows and fades during a run: what designers set for one
// level, and how far it has come. The bonus record of a ship or pet holds one of each.

#include "engine/base/Ref.h"
#include "engine/scene/Object.h"
#include "game/Game.h"

namespace game {

// Damage that grows with each hit on the same target.
struct SkillComboStrikeValueLevelDetail {
    float percentDamageBonus = 0, limitPercentDamageBonus = 0;
    Ref<Object> lastTarget;
    float totalPercentDamageBonus = 0;
    FIELDS(SkillComboStrikeValueLevelDetail, percentDamageBonus, limitPercentDamageBonus, Unsaved(lastTarget),
           Unsaved(totalPercentDamageBonus))
};

// Damage that grows with each kill, until a second passes without one.
struct SkillBloodThirstyValueDetail {
    float percentDamageBonus = 0, limitPercentDamageBonus = 0;
    float totalPercentDamageBonus = 0;
    FIELDS(SkillBloodThirstyValueDetail, percentDamageBonus, limitPercentDamageBonus,
           Unsaved(totalPercentDamageBonus))
};

// Attack speed for a while after every thirtieth kill.
struct SkillBerserkValueLevelDetail {
    float percentAtkSpeedBonus = 0, timeDuration = 0;
    int totalEnemyKilled = 0;
    float totalpercentAtkSpeedBonus = 0;
    bool isBerserk = false;
    FIELDS(SkillBerserkValueLevelDetail, percentAtkSpeedBonus, timeDuration, Unsaved(totalEnemyKilled),
           Unsaved(totalpercentAtkSpeedBonus), Unsaved(isBerserk))
};

}  // namespace game
