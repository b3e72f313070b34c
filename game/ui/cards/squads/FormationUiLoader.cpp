/*
 * Shows a squad as models and passes on taps. Both Load methods turn their own kind of record into
 * models, null where a place is empty or its info is unknown, and Seat puts each one in its place.
 * The tap events carry no argument, so a listener can't tell the left pet from the right.
 */
#include "game/ui/cards/squads/FormationUiLoader.h"

#include "engine/ui/Button.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/squads/ModelLook.h"

namespace game {

DESCRIBE(FormationUiLoader) { AUTHORED(ship, leftPet, rightPet); }

void FormationUiLoader::OnCreated() {
    ship->GetObject().Get<Button>().tapped.Add(this, [this] { onShipTapped(); });
    for (const auto& pet : {leftPet, rightPet})
        pet->GetObject().Get<Button>().tapped.Add(this, [this] { onPetTapped(); });
}

static void Seat(ModelLook& place, const ModelInfo* who, bool canChoose) {
    place.Show(who);
    // This has to follow Show, because the sign depends on whether the place is empty now.
    place.ShowChoice(canChoose);
}

template <class Detail>
static const ModelInfo* ModelOf(const std::shared_ptr<Detail>& who) {
    const auto* info = who ? who->Info() : nullptr;
    return info ? info->Model(who->levelEvolution) : nullptr;
}

void FormationUiLoader::Load(const SquadMembers& squad, bool canChoose) {
    Seat(*ship, ModelOf(squad.mountDetail), canChoose);
    // Pets can only be chosen once there is a ship: without one, their empty places show no sign
    // even when canChoose is true.
    Seat(*leftPet, ModelOf(squad.leftPet), canChoose && squad.mountDetail);
    Seat(*rightPet, ModelOf(squad.rightPet), canChoose && squad.mountDetail);
}

void FormationUiLoader::Load(const WSLeaderBoardItem& player) {
    const auto model = [](const auto* info, int stars) { return info ? info->Model(stars) : nullptr; };
    const auto pet = [&](int type, int stars) {
        // A pet type of 0 means an empty place, whereas for the ship below 0 is a valid type and
        // only negative ones mean none.
        return type < 1 ? nullptr : model(DOListPet::GetPetInfo(static_cast<PetType>(type)), stars);
    };
    const IMountInfo* info = player.tambletType < 0
                                 ? nullptr
                                 : DOListShip::GetMountInfo(static_cast<MountType>(player.tambletType));
    Seat(*ship, model(info, player.tambletLevelEvolution), false);
    Seat(*leftPet, pet(player.leftPetType, player.leftPetLevelEvolution), false);
    Seat(*rightPet, pet(player.rightPetType, player.rightPetLevelEvolution), false);
}

}  // namespace game
