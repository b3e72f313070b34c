/*
 * Shows a squad with a seat for each of its two pets, and turns taps on ship and seats into
 * events. Show keeps a copy of the squad, which At answers from, and passes each pet to its seat.
 * BeginChange and StopChange set what the seats signal without touching who sits there.
 */
#include "game/ui/menu/pets/hills/UIPetListUsingList_Controller.h"

#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(UIPetListUsingListItem_Controller) {
    AUTHORED(plate, light, home, offer, element, textName, textLevel, stars);
}
DESCRIBE(UIPetListUsingList_Controller) { AUTHORED(formation, left, right, leftPet, rightPet); }

// ---- a seat

void UIPetListUsingListItem_Controller::Show(const std::shared_ptr<PetDetail>& pet) {
    petDetail = pet;
    const IPetInfo* info = pet ? pet->Info() : nullptr;
    // Without a pet, or without its info, the plate goes and the texts behind it stay as they
    // were.
    plate->SetActive(info);
    if (!info) return;
    textName->SetText(info->PetName());
    element->Show(EmblemOf(info->element));
    textLevel->SetText(Texts::Fill("Run/Level", pet->level));
    // The number of stars goes in twice, while the detail view passes the maximum second.
    stars->SetStar(pet->levelEvolution, pet->levelEvolution);
}

void UIPetListUsingListItem_Controller::SetCharging(bool isBeingChanged, bool isOffered) {
    const bool wasLit = light->IsSwitchedOn(), isLit = isBeingChanged || isOffered;
    light->SetActive(isLit);
    // The pulse starts just on the way from dark to lit, so that repeated calls don't stack
    // tweens. The scale is set back first, because a killed tween may have left the light larger.
    if (isLit && !wasLit) {
        light->SetLocalScale(1);
        ScaleTo(*light, 1.16f, 0.4f).Ease(Ease::InOutSine).PingPong().RealTime();
    }
    if (!isLit) KillTweens(*light);
    // An empty seat has nobody to send home.
    home->SetActive(isBeingChanged && petDetail);
    offer->SetActive(isOffered);
}

// ---- both

void UIPetListUsingList_Controller::OnCreated() {
    leftPet->tapped.Add(this, [this] { tapped(Side::Left); });
    rightPet->tapped.Add(this, [this] { tapped(Side::Right); });
    formation->onShipTapped.Add(this, [this] { shipTapped(); });
}

void UIPetListUsingList_Controller::Show(const SquadMembers& shown) {
    squad = shown;
    formation->Load(squad, true);
    left->Show(squad.leftPet);
    right->Show(squad.rightPet);
}

const std::shared_ptr<PetDetail>& UIPetListUsingList_Controller::At(Side side) const {
    return side == Side::Left ? squad.leftPet : squad.rightPet;
}

Ref<Object> UIPetListUsingList_Controller::Seat(Side side) const {
    return &(side == Side::Left ? leftPet : rightPet)->GetObject();
}

void UIPetListUsingList_Controller::BeginChange(std::optional<Side> side) {
    // An empty side equals neither seat, so both are offered and none is being changed. With
    // Side::Left, the left one is being changed and the right one stays dark.
    for (const Side one : {Side::Left, Side::Right}) {
        (one == Side::Left ? left : right)->SetCharging(side == one, !side);
        if (!side || side == one) PunchScale(*Seat(one), {0.1f, 0.12f}, 0.4f, 2);
    }
}

void UIPetListUsingList_Controller::StopChange() {
    for (const auto& seat : {left, right}) seat->SetCharging(false, false);
}

}  // namespace game
