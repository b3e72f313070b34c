/*
 * Shows a list of pet kinds beside a page about the chosen one, with kinds the player hasn't met
 * darkened. A tap stores the kind, redraws the list so that its mark moves, and starts a turn of
 * the leaf that swaps the page halfway. Refresh rebuilds the list from the saved data and fills
 * the page itself unless a turn is running. The list's callback reads listPetCanShow by index, so
 * the vector has to be renewed before the list gets its count.
 */
#include "game/ui/menu/pets/Kinnadex_Controller.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"

namespace game {

DESCRIBE(Kinnadex_Controller) {
    AUTHORED(kinds, leaf, page, hint, portrait, spot, spotFront, element, attackIcon, textCollected, textName,
             textDescription, textAttackName, textAttack);
}

static bool IsKnown(PetType pet) { return std::ranges::count(Kinnadex().myKinnadex, pet) > 0; }

void Kinnadex_Controller::OnCreated() {
    LogEvent("kinnadex_view");
    kinds->Show(0, [this](UIPetScrollViewItemController& place, size_t i) {
        const PetType kind = listPetCanShow.at(i);
        place.ShowKind(kind, IsKnown(kind));
        place.SetChosen(kind == selectedPetType);
        // The kind is captured by value, so a list rebuilt later can't change what this tap
        // chooses.
        place.GetButton().tapped.Set(this, [this, kind] { StartChangePet(kind); });
    });
}

void Kinnadex_Controller::GoTo(const Destination& to) {
    // A name that is no pet kind leaves the choice as it was.
    const auto kind = NamesOf(PetType{}).ValueOf(to.what);
    if (kind) selectedPetType = static_cast<PetType>(*kind);
}

void Kinnadex_Controller::Refresh() {
    listPetCanShow = Kinnadex().globalKinnadexInfo;
    // Kinds without catalogue info go first, so they neither take a place nor count in the total
    // below.
    std::erase_if(listPetCanShow, [](PetType kind) { return !DOListPet::GetPetInfo(kind); });
    kinds->Refresh(listPetCanShow.size());
    textCollected->SetText(Texts::Fill("Pets/Known", Kinnadex().myKinnadex.size(), listPetCanShow.size()));
    // A running turn fills the page at its midpoint; doing it here as well would swap the page in
    // plain sight.
    if (!turning) ShowPage();
}

// ---- one of them

void Kinnadex_Controller::StartChangePet(PetType pet) {
    selectedPetType = pet;
    kinds->Refresh(listPetCanShow.size());
    AudioManager::PlaySound("switchTab");
    // A tap during a turn ends that turn first, so that two of them don't scale the leaf at once.
    turning.Stop();
    turning = StartRoutine(Turn());
}

// The right page goes over to the left, and another one is below it.
Routine Kinnadex_Controller::Turn() {
    // The width shrinks to 0 in 0.09 s, the page changes while nothing of it can be seen, and the
    // leaf opens again in 0.14 s.
    co_await ScaleTo(*leaf, {0, 1}, 0.09f).Ease(Ease::InCircle).RealTime();
    ShowPage();
    co_await ScaleTo(*leaf, {1, 1}, 0.14f).Ease(Ease::OutCircle).RealTime();
}

void Kinnadex_Controller::ShowPage() {
    const IPetInfo* info =
        selectedPetType == PetType::None ? nullptr : DOListPet::GetPetInfo(selectedPetType);
    page->SetActive(info);
    hint->SetActive(!info);
    if (!info) return;
    const ModelInfo* model = info->Model(1);
    portrait->Show(model ? model->modelSprite : nullptr);
    // The last value is the strength of the tint: 0 leaves a known pet as it is, 0.93 leaves
    // little more than a shape of the others.
    portrait->flash = Color{0.2f, 0.14f, 0.4f, IsKnown(selectedPetType) ? 0.0f : 0.93f};
    const std::string ground = GroundOf(info->element);
    spot->Show(ground);
    spotFront->Show(ground + "-front");
    element->Show(EmblemOf(info->element));
    textName->SetText(info->PetName());
    textDescription->SetTerm(info->IsFood() ? info->DescriptionTerm() : info->BookTerm());
    textAttackName->SetTerm(info->BasicAttackNameTerm());
    textAttack->SetTerm(info->BasicAttackDescriptionTerm());
    attackIcon->Show(info->basicAttackSprite);
}

static const Place book("Kinnadex", {.opens = "ui/menu/pets/book", .number = 15});

}  // namespace game
