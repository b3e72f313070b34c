/*
 * Finds items by id and gives them their names and texts. Most come straight from the items table,
 * which is checked for missing texts, icons and doubles when it is read. Shards of pets are made
 * up from the list of pets instead, the first time that one is asked for, and take their name from
 * the pet. GetItemInfo is the way to both.
 */
#include "game/catalogue/items/ItemInfo.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/WhoPlays.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Chance.h"
#include "game/core/Index.h"

namespace game {

static const TablesAt<DOListItem> table("items", [](const DOListItem& list) {
    CheckTerms({"Item/Shard_Name", "Item/Shard_Description"});
    std::set<ItemID> ids;
    for (const ItemInfo& item : list.listItemData) {
        CheckTerms({item.NameTerm(), item.DescriptionTerm()});
        const std::string name = "assets/tables/items.json: " + NameOf(item.id);
        if (!ids.insert(item.id).second) LogError(name + " is there twice");
        if (!item.icon) LogError(name + " has no icon");
        // The two must agree: an egg chest of this sort needs a time above 0, and any other item
        // must not have one.
        if (IsItemTimeEggChest(item.id) != (item.hatchTime > 0))
            LogError(name + (item.hatchTime ? " hatches in no nest" : " needs a hatchTime"));
        if (!item.equipment) continue;
        CheckTerms({TermOfStat(item.equipment->primaryStat.id)});
        for (const EquipmentItemStatInfo& stat : item.equipment->poolSecondaryStats)
            CheckTerms({TermOfStat(stat.id)});
        if (!item.equipment->CanBeFound()) LogError(name + " needs more poolSecondaryStats");
    }
});
const DOListItem& DOListItem::Instance() { return Table<DOListItem>("items"); }

std::string ItemInfo::TermOf(const char* what) const { return "Item/" + NameOf(id) + "_" + what; }

// ---- shards, which are known by their pets: the table has a row for none of them

static const IPetInfo* PetOfShard(ItemID shard) {  // null for anything else
    // Some pet types are food, and their ids are no shards of a pet even if they pass the first
    // test; ShardsOfAllPets leaves them out in the same way.
    const bool isOfPet = IsItemAPetShard(shard) && !IPetInfo::IsFood(PetTypeFromItemId(shard));
    return isOfPet ? DOListPet::GetPetInfo(PetTypeFromItemId(shard)) : nullptr;
}

static std::vector<ItemInfo> ShardsOfAllPets() {
    std::vector<ItemInfo> shards;
    for (const IPetInfo* pet : DOListPet::ListPetData()) {
        // A shard has the icon of its pet's first model, or none if there is no such model.
        const ModelInfo* looks = pet->Model(1);
        const ItemID shard = ItemIdFromPetType(pet->petType);
        if (IsItemAPetShard(shard) && !pet->IsFood())
            shards.push_back({.id = shard, .icon = looks ? looks->Icon() : nullptr});
    }
    return shards;
}

std::string ItemInfo::MyName() const {
    const IPetInfo* pet = PetOfShard(id);
    return pet ? Texts::Fill("Item/Shard_Name", pet->PetName()) : Texts::Of(NameTerm());
}
std::string ItemInfo::Description() const {
    return Texts::Of(PetOfShard(id) ? "Item/Shard_Description" : DescriptionTerm());
}

// ---- all items

const ItemInfo* DOListItem::GetItemInfo(ItemID id) {
    // This has to come before the search, as the id stands for a different item depending on the
    // player's first ship.
    if (id == ItemID::originalMountSoulStone) id = ItemIdFromMountType(FirstShipOfPlayer());
    // Built once, at the first call, from the enabled rows only; a row switched off is as good as
    // missing.
    static const Index items(Instance().listItemData, &ItemInfo::id,
                             [](const ItemInfo& item) { return item.isEnabled; });
    if (const ItemInfo* item = items.Find(id)) return item;
    if (!IsItemAPetShard(id)) return nullptr;
    // Stays for the whole run, since the index below and the pointers handed out refer to its
    // elements.
    static const std::vector<ItemInfo> shards = ShardsOfAllPets();
    static const Index byPet(shards, &ItemInfo::id);
    return byPet.Find(id);
}

}  // namespace game
