/*
 * Puts the ship and its pets on show and lets both experience bars fill side by side. Install must
 * come before Show, since it decides which pets are there. A missing ship or info clears the
 * model.
 */
#include "game/ui/menu/results/PanelCharacterController.h"

#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/results/PetExperience.h"

namespace game {

DESCRIBE(PanelCharacterController) { AUTHORED(rays, mount, petOnLeft, petOnRight); }

void PanelCharacterController::Install(const DataSubmitScore& result, bool showPets) {
    const MountDetail* ship = result.mainMountDetail.get();
    const IMountInfo* info = ship ? ship->Info() : nullptr;
    mount->Show(info ? info->Model(ship->levelEvolution) : nullptr);
    const CollectionInfo& run = result.gamePlayCollectInfo;
    petOnLeft->Install(showPets ? result.mainPetLeftDetail.get() : nullptr, run.petOnLeft);
    petOnRight->Install(showPets ? result.mainPetRightDetail.get() : nullptr, run.petOnRight);
}

Routine PanelCharacterController::Show() {
    const Routine left = StartRoutine(petOnLeft->Fill()), right = StartRoutine(petOnRight->Fill());
    // Waits for whichever bar ends first; a side without a pet ends at once, so the other isn't
    // waited for.
    co_await Until([left, right] { return !left || !right; });
}

}  // namespace game
