#pragma once
// How strong a ship is, as one number, without a run: the damage that it does in a second with its gun, what
// it wears and has learned, and what the other ships of the player give it. The toughness of monsters follows
// it.

#include <vector>

#include "game/catalogue/items/EquipmentItemData.h"
#include "game/core/Kinds.h"

namespace game {

struct BonusEffectDetail;
struct IMountInfo;
struct MountData;
struct MountDetail;
struct SquadData;

class ShipPowerCalculator {
  public:
    ShipPowerCalculator(const SquadData& who, const MountData& ownShips);
    float CalculatorAllDamage() const;

  private:
    void Wear(const EquipmentItemStatData& stat);
    void Know(PassiveSkillType skill, float level);
    void Receive(const BonusEffectDetail& effect);
    float ElementDamage() const;  // in percent of each hit

    const MountDetail& ship;
    const IMountInfo* info;
    // All in percent, but for the flat one.
    float attackPowerBonus = 0, damageBonus = 0, flatAttackBonus = 0, attackSpeedBonus = 0,
          criticalDamageBonus = 0, criticalRateBonus = 0, elementDamageBonus = 0, extraAttacks = 0;
    float slowChance = 0, burnChance = 0, poisonChance = 0;
};

}  // namespace game
