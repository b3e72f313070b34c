#include "game/catalogue/GameInformation.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "game/services/RemoteConfig.h"

namespace game {

static const TablesAt<GameInformation> table("gameInformation", [](const GameInformation& game) {
    if (game.levelUpInfos.levelInfos.empty())
        LogError("assets/tables/gameInformation.json: there are no levels");
    if (game.shipElements.size() != 3)
        LogError("assets/tables/gameInformation.json: shipElements are fire, wood and water");
    const ChestShipShardGuaranteeData& chest = game.defaultShipShardGuaranteeData;
    if (chest.GetShipShardList().size() != chest.shardShipIds.size())
        LogError("assets/tables/gameInformation.json: shardShipIds names a ship that there is not");
});

int GameInformation::GetChangeNamePrice(int changeNameCount) const {
    if (diamondChangeNames.empty()) return 0;
    return diamondChangeNames[std::clamp(changeNameCount, 0,
                                         static_cast<int>(diamondChangeNames.size()) - 1)];
}

const ConsumableItemInfo* GameInformation::GetConsumableItemInfo(ConsumableItemInfo::Type type) const {
    const auto found = std::ranges::find(consumableItemInfos, type, &ConsumableItemInfo::myType);
    return found == consumableItemInfos.end() ? nullptr : &*found;
}

const ShipElementLook& GameInformation::GetShipElement(Element element) const {
    return shipElements.at(static_cast<size_t>(std::max(static_cast<int>(element) - 1, 0)));
}

ChestShipShardGuaranteeData GameInformation::GetShipShardGuaranteeData() const {
    return RemoteConfig::Record<ChestShipShardGuaranteeData>("chestShipShardGuarantee")
        .value_or(defaultShipShardGuaranteeData);
}

std::vector<ItemID> ChestShipShardGuaranteeData::GetShipShardList() const {
    std::vector<ItemID> stones;
    for (const std::string& name : shardShipIds)
        for (const auto& [known, ship] : NamesOf(MountType{}).entries) {
            const ItemID stone = ItemIdFromMountType(static_cast<MountType>(ship));
            const bool hasStone =
                IsItemWithin(stone, ItemID::SoulStone_Tamblet_00, ItemID::SoulStone_Tamblet_Bluetooth);
            if (ship != 0 && hasStone && ToLower(known) == ToLower(name)) stones.push_back(stone);
        }
    return stones;
}

}  // namespace game
