#pragma once
// What a piece of equipment can do for the ship that wears it: one thing for certain, and a few more that are
// drawn when it is found. Chests, shops and mails have new pieces made here.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/SeededRandom.h"
#include "game/catalogue/items/EquipmentItemData.h"
#include "game/core/ItemID.h"

namespace game {

struct EquipmentItemStatInfo {
    EquipmentItemStatId id{};
    Range rdValue;
    FIELDS(EquipmentItemStatInfo, id, rdValue)
};

struct EquipmentInfo {
    EquipmentItemStatInfo primaryStat;
    std::vector<EquipmentItemStatInfo> poolSecondaryStats;
    FIELDS(EquipmentInfo, primaryStat, poolSecondaryStats)

    // The best piece has four stats besides its own. Kinds that can't have them are never found.
    bool CanBeFound() const { return poolSecondaryStats.size() > 3; }
};

// What a stat does, with {0} for its value: "EquipmentStat/IncreaseGold".
std::string TermOfStat(EquipmentItemStatId stat);

// So much more damage does each shot. It comes again every ten levels, or a grown ship would not feel it.
inline float FlatAttackOf(const EquipmentItemStatData& stat, int shipLevel) {
    return stat.value * static_cast<float>(1 + shipLevel / 10);
}

// As it is found: with a stat more for each step of rarity. Null for what is no equipment.
std::shared_ptr<EquipmentItemData> CreateNewEquipmentDetail(ItemID kind, Rarity rarity,
                                                            SeededRandom* generator = nullptr);

// As it is after an upgrade. With every third level it is at least so rare, and has a stat more; when it has
// as many as its rarity allows, one of them grows instead.
EquipmentItemData UpgradedEquipment(EquipmentItemData piece);

}  // namespace game
