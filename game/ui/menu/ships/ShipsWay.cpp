// What waits at the ships: new pieces to wear, and ships that can be summoned or grow.

#include <algorithm>

#include "game/save/DataManager.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/ships/MountData.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {

// Those that can be summoned, and one more step for the present one, whatever it is.
static int ShipsThatCanGrow() {
    const MountData& ships = *DataManager::Instance().mountData;
    const auto present = ships.CurrentMountDetail();
    const bool grows = present && (present->CanFeedToEvolve() || present->CanFeedToUpLevel());
    return grows + static_cast<int>(std::ranges::count_if(
                       ships.listMountDetail, [](const auto& ship) { return ship->CanSummon(); }));
}

static Notices AtShips(const HomeWay::News&) {
    DataManager& save = DataManager::Instance();
    const auto isNew = [](const auto& one) { return one->isNew; };
    const bool hasUpdate = save.hasNewVersion || save.hasForceUpdate;
    return {.red = static_cast<int>(std::ranges::count_if(save.inventoryData->equipments, isNew)) + hasUpdate,
            .green = ShipsThatCanGrow()};
}

static const MenuPanel ships(MenuPanel::Ships, {.waits = AtShips, .counts = AtShips});

}  // namespace game
