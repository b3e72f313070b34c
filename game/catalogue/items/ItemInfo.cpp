#include "game/catalogue/items/ItemInfo.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/core/Chance.h"
#include "game/core/Index.h"
#include "game/save/DataManager.h"
#include "game/save/ships/MountData.h"

namespace game {

static const TablesAt<DOListItem> table("items", [](const DOListItem& list) {
    std::set<ItemID> ids;
    for (const ItemInfo& item : list.listItemData) {
        CheckTerms({item.NameTerm(), item.DescriptionTerm()});
        const std::string name = "assets/tables/items.json: " + NameOf(item.id);
        if (!ids.insert(item.id).second) LogError(name + " is there twice");
        if (!item.icon) LogError(name + " has no icon");
        if (IsItemTimeEggChest(item.id) != (item.hatchTime > 0))
            LogError(name + (item.hatchTime ? " hatches in no nest" : " needs a hatchTime"));
        if (!item.equipment) continue;
        CheckTerms({TermOfStat(item.equipment->primaryStat.id)});
        for (const EquipmentItemStatInfo& stat : item.equipment->poolSecondaryStats)
            CheckTerms({TermOfStat(stat.id)});
        if (!item.equipment->CanBeFound()) LogError(name + " needs more poolSecondaryStats");
    }
});

std::string ItemInfo::TermOf(const char* what) const { return "Item/" + NameOf(id) + "_" + what; }
std::string ItemInfo::MyName() const { return Texts::Of(NameTerm()); }
std::string ItemInfo::Description() const { return Texts::Of(DescriptionTerm()); }

const ItemInfo* DOListItem::GetItemInfo(ItemID id) {
    if (id == ItemID::originalMountSoulStone)
        id = ItemIdFromMountType(DataManager::Instance().mountData->originalMountType);
    static const Index items(Instance().listItemData, &ItemInfo::id,
                             [](const ItemInfo& item) { return item.isEnabled; });
    return items.Find(id);
}

ItemID RandomShipPart() {
    const auto& ships = DataManager::Instance().mountData->listMountDetail;
    return ships.empty() ? ItemID::SoulStone_Tamblet_00 : ItemIdFromMountType(PickOne(ships)->mountType);
}

}  // namespace game
