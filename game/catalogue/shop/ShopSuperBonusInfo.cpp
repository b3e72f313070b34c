/*
 * Checks the prize pools for tickets: each pet, ship and item must be found in its own list, and
 * those that aren't are logged by name.
 */
#include "game/catalogue/shop/ShopSuperBonusInfo.h"

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"

namespace game {

static const TablesAt<ShopSuperBonusInfo> table("shop/superBonus", [](const ShopSuperBonusInfo& bonus) {
    const auto check = [](bool isThere, const std::string& name) {
        if (!isThere) LogError("assets/tables/shop/superBonus.json: " + name + " is not in the game");
    };
    for (const auto& row : bonus.poolPets) check(DOListPet::GetPetInfo(row.petType), NameOf(row.petType));
    // A ship passes when the list has it, even if canEnable is false, since GetMountInfo doesn't
    // look at that.
    for (const auto& row : bonus.poolMountSoulstones)
        check(DOListShip::GetMountInfo(row.mountType), NameOf(row.mountType));
    for (const auto& row : bonus.poolEquipments)
        check(DOListItem::GetItemInfo(row.itemId), NameOf(row.itemId));
});
const ShopSuperBonusInfo& ShopSuperBonusInfo::Instance() {
    return Table<ShopSuperBonusInfo>("shop/superBonus");
}

}  // namespace game
