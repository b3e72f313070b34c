// What waits at the eggs: those that can be put to hatch, and those that have hatched.

#include "game/save/DataManager.h"
#include "game/save/inventory/InventoryData.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {

static Notices AtPetEggs(const HomeWay::News&) {
    const EggStoreData& nests = DataManager::Instance().inventoryData->eggStoreData;
    return {.red = nests.Count(EggStatus::NewEgg) + nests.Count(EggStatus::Hatched)};
}

static const MenuPanel eggs(MenuPanel::PetEggs, {.waits = AtPetEggs});

}  // namespace game
