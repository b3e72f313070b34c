#pragma once
// The values of one shot, as they were when it left its gun. Chances are in percent, times in seconds.

#include "engine/base/Type.h"
#include "game/catalogue/Element.h"

namespace game {

struct KnockBackInfo {
    float knockBackChance = 0;
    float timeKnockBack = 0;  // 0: never knocks back
    float knockBackRange = 0;
    FIELDS(KnockBackInfo, knockBackChance, timeKnockBack, knockBackRange)
};

struct BulletValueDetail {
    Element element = Element::unknown;
    float damageBasic = 100;
    float armorPierceDamage = 1;  // instead, against armour
    float criticalChance = 0;     // above 100, some are certain
    float criticalDamageRatio = 0;
    float freezingChance = 0, timeFreezing = 0;
    float slowChance = 0, timeSlow = 0, percentSpeedSlow = 0;
    float poisonChance = 0, timePoison = 0, damagePoison = 0;  // damage of each tick
    float burnChance = 0, timeBurn = 0, percentDamageBonusWhenBurn = 0;
    bool canParalyzed = false;
    KnockBackInfo knockBackInfo;
    FIELDS(BulletValueDetail, element, damageBasic, armorPierceDamage, criticalChance, criticalDamageRatio,
           freezingChance, timeFreezing, slowChance, timeSlow, percentSpeedSlow, poisonChance, timePoison,
           damagePoison, burnChance, timeBurn, percentDamageBonusWhenBurn, canParalyzed, knockBackInfo)
};

}  // namespace game
