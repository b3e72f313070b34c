/*
 * Shows a squad as three models, the ship and a pet on either side, and passes taps on them to
 * onShipTapped and onPetTapped. Both pets share one handler, which is not told the side. Load
 * fills all three places anew, so an empty seat clears what stood there.
 */
#include "game/ui/cards/FormationUiLoader.h"

#include "engine/ui/Button.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/save/pets/PetDetail.h"
#include "game/save/ships/MountDetail.h"
#include "game/ui/cards/ModelLook.h"

namespace game {

DESCRIBE(FormationUiLoader) { AUTHORED(ship, leftPet, rightPet); }

void FormationUiLoader::OnCreated() {
    ship->GetObject().Get<Button>().tapped.Add(this, [this] { onShipTapped(); });
    for (const auto& pet : {leftPet, rightPet})
        pet->GetObject().Get<Button>().tapped.Add(this, [this] { onPetTapped(); });
}

template <class Detail>
static void Seat(ModelLook& place, const std::shared_ptr<Detail>& who, bool canChoose) {
    // Nobody in the seat and somebody without info end alike: no model.
    const auto* info = who ? who->Info() : nullptr;
    place.Show(info ? info->Model(who->levelEvolution) : nullptr);
    place.ShowChoice(canChoose);
}

void FormationUiLoader::Load(const DataHelper::SquadData& squad, bool canChoose) {
    Seat(*ship, squad.mountDetail, canChoose);
    // Pets can be chosen only once there is a ship, whatever canChoose says.
    Seat(*leftPet, squad.leftPet, canChoose && squad.mountDetail);
    Seat(*rightPet, squad.rightPet, canChoose && squad.mountDetail);
}

}  // namespace game
