#include "game/catalogue/items/EquipmentInfo.h"

#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/Chance.h"

namespace game {

std::string TermOfStat(EquipmentItemStatId stat) { return "EquipmentStat/" + NameOf(stat); }

std::shared_ptr<EquipmentItemData> CreateNewEquipmentDetail(ItemID kind, Rarity rarity,
                                                            SeededRandom* generator) {
    const ItemInfo* info = DOListItem::GetItemInfo(kind);
    if (!info || !info->equipment || !info->equipment->CanBeFound()) return nullptr;
    const auto roll = [generator](const EquipmentItemStatInfo& stat) {
        const auto& [min, max] = stat.rdValue;
        const float value = generator ? generator->Between(min, max) : Chance().Between(min, max);
        return EquipmentItemStatData{stat.id, value, value};
    };
    auto piece = std::make_shared<EquipmentItemData>();
    piece->infoId = kind;
    piece->rarity = rarity;
    piece->primaryStat = roll(info->equipment->primaryStat);
    for (const auto& stat :
         PickSome(info->equipment->poolSecondaryStats, static_cast<size_t>(rarity), generator))
        piece->substats.push_back(roll(stat));
    return piece;
}

}  // namespace game
