/*
 * Turns the ship names of the chest guarantee into soul stone ids, and takes the settings from
 * ShopConfig when they are there, else from the table. The table's check runs the same conversion:
 * a name that finds no stone leaves the list shorter than the names.
 */
#include "game/catalogue/rewards/ShipShardGuarantee.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/core/Table.h"

namespace game {

static const TablesAt<ChestShipShardGuaranteeData> table(
    "offers/shipShardGuarantee", [](const ChestShipShardGuaranteeData& chest) {
        if (chest.GetShipShardList().size() != chest.shardShipIds.size())
            LogError("assets/tables/offers/shipShardGuarantee.json names a ship that there is not");
    });

const ChestShipShardGuaranteeData& ChestShipShardGuaranteeData::Current() {
    const auto& set = RemoteConfig::Get<ShopConfig>().shipShardGuarantee;
    return set ? *set : Table<ChestShipShardGuaranteeData>("offers/shipShardGuarantee");
}

std::vector<ItemID> ChestShipShardGuaranteeData::GetShipShardList() const {
    std::vector<ItemID> stones;
    for (const std::string& name : shardShipIds)
        for (const auto& [known, ship] : NamesOf(MountType{}).entries) {
            const ItemID stone = ItemIdFromMountType(static_cast<MountType>(ship));
            const bool hasStone =
                IsItemWithin(stone, ItemID::SoulStone_Tamblet_00, ItemID::SoulStone_Tamblet_Bluetooth);
            // Case is ignored, and the entry numbered 0 is no ship. A name without a match is
            // dropped, so places here needn't line up with shardShipIds.
            if (ship != 0 && hasStone && ToLower(known) == ToLower(name)) stones.push_back(stone);
        }
    return stones;
}

}  // namespace game
