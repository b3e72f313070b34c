/*
 * Works out what an upgrade costs, how likely it is and what a piece sells for. Both tables are
 * indexed by the present level, so the first entry is for the step from 0 to 1.
 */
#include "game/catalogue/items/EquipmentItemData.h"

#include <algorithm>

#include "game/catalogue/Costs.h"
#include "game/catalogue/GameInformation.h"

namespace game {

namespace {

constexpr int gold[] = {500, 600, 700, 800, 900, 1000, 1200, 1400, 1600, 1800, 2000, 2500};
constexpr float successRate[] = {90, 80, 70, 60, 50, 40, 30, 20, 10, 6, 3, 1};
static_assert(std::size(gold) == EquipmentItemData::levelMax && std::size(successRate) == std::size(gold));

}  // namespace

int EquipmentItemData::GoldNeedToUpgrade() const { return EntryOr(gold, level); }

float EquipmentItemData::UpgradeSuccessRate(const Sacrifices& sacrifices) const {
    if (IsLevelMax()) return -1;
    if (sacrifices.empty()) return 0;
    float rate = EntryOr(successRate, level);
    // Each piece adds its level, twice its rarity and 2: at level 11, a Rare one of level 6 turns
    // 1 into 1 + 6 + 6 + 2 = 15.
    for (const auto& piece : sacrifices)
        rate += static_cast<float>(piece->level + 2 * static_cast<int>(piece->rarity) + 2);
    return std::min(rate, 100.0f);
}

int EquipmentItemData::GetSalePrice() const {
    constexpr int usual = 100;
    return EntryOr(GameInformation::Instance().salePriceInfo.equipments, static_cast<int>(rarity), usual);
}

}  // namespace game
