/*
 * Makes pieces of equipment and raises them by a level. CreateNewEquipmentDetail rolls stats out
 * of the ranges that the item's kind allows. UpgradedEquipment works on a copy, which it returns:
 * the stats grow by shares of what was rolled, or a new one is added. Whether the upgrade succeeds
 * is not decided here.
 */
#include "game/catalogue/items/EquipmentInfo.h"

#include <algorithm>
#include <cmath>

#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/Chance.h"

namespace game {

std::string TermOfStat(EquipmentItemStatId stat) { return "EquipmentStat/" + NameOf(stat); }

static EquipmentItemStatData RollStat(const EquipmentItemStatInfo& stat, SeededRandom* generator = nullptr) {
    const auto& [min, max] = stat.rdValue;
    const float value = generator ? generator->Between(min, max) : Chance().Between(min, max);
    return {stat.id, value, value};
}

std::shared_ptr<EquipmentItemData> CreateNewEquipmentDetail(ItemID kind, Rarity rarity,
                                                            SeededRandom* generator) {
    const ItemInfo* info = DOListItem::GetItemInfo(kind);
    // The pool then has at least four stats, as many as Legendary, the highest rarity, asks for
    // below.
    if (!info || !info->equipment || !info->equipment->CanBeFound()) return nullptr;
    auto piece = std::make_shared<EquipmentItemData>();
    piece->infoId = kind;
    piece->rarity = rarity;
    piece->primaryStat = RollStat(info->equipment->primaryStat, generator);
    for (const auto& stat :
         PickSome(info->equipment->poolSecondaryStats, static_cast<size_t>(rarity), generator))
        piece->substats.push_back(RollStat(stat, generator));
    return piece;
}

// ---- growing

namespace {

void Grow(EquipmentItemStatData& stat, const Range& shareOfBase) {
    // The share is of the rolled value, so growth does not compound: a primary stat rolled as 10
    // gains 0.7 to 1 with each level, however high it is already.
    const float grown = stat.value + stat.baseValue * shareOfBase.Draw(Chance());
    stat.value = std::nearbyint(grown * 100) / 100;
}

std::vector<EquipmentItemStatInfo> StatsThatItLacks(const EquipmentItemData& piece) {
    const ItemInfo* info = DOListItem::GetItemInfo(piece.infoId);
    auto stats =
        info && info->equipment ? info->equipment->poolSecondaryStats : std::vector<EquipmentItemStatInfo>();
    std::erase_if(stats, [&](const EquipmentItemStatInfo& stat) {
        return std::ranges::count(piece.substats, stat.id, &EquipmentItemStatData::id) > 0;
    });
    return stats;
}

}  // namespace

EquipmentItemData UpgradedEquipment(EquipmentItemData piece) {
    ++piece.level;
    Grow(piece.primaryStat, {0.07f, 0.1f});
    if (piece.level % 3 != 0) return piece;
    // Level 3 makes a Common piece Uncommon and level 12 makes it Legendary; one found as Rare
    // stays so until level 12.
    piece.rarity = std::max(piece.rarity, static_cast<Rarity>(piece.level / 3));
    if (piece.substats.size() != static_cast<size_t>(piece.rarity))
        if (const auto others = StatsThatItLacks(piece); !others.empty()) {
            piece.substats.push_back(RollStat(PickOne(others)));
            return piece;
        }
    std::vector<EquipmentItemStatData*> growing;
    // Immune is left out of the draw unless it is the only stat.
    for (EquipmentItemStatData& stat : piece.substats)
        if (stat.id != EquipmentItemStatId::Immune || piece.substats.size() == 1) growing.push_back(&stat);
    if (!growing.empty()) Grow(*PickOne(growing), {0.3f, 0.7f});
    return piece;
}

}  // namespace game
