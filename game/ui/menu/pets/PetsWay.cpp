// What waits at the pets: those that nobody has looked at yet.

#include <algorithm>

#include "game/save/DataManager.h"
#include "game/save/pets/PetData.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {

static Notices AtPets(const HomeWay::News&) {
    const auto isNew = [](const auto& pet) { return pet->isNew; };
    return {.red = static_cast<int>(
                std::ranges::count_if(DataManager::Instance().petData->listPetDetail, isNew))};
}

static const MenuPanel pets(MenuPanel::Pets, {.waits = AtPets, .counts = AtPets});

}  // namespace game
