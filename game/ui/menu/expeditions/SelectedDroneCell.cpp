/*
 * Draws one place of a hunting team in one of two looks, and each look switches off what the other
 * showed. ShowWish lights the pad with what is asked for, ShowPet replaces it with the pet's
 * picture and shadow. The pointer border is separate and survives a change between the two.
 */
#include "game/ui/menu/expeditions/SelectedDroneCell.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/ui/cards/CardLooks.h"

namespace game {

DESCRIBE(SelectedDroneCell) { AUTHORED(pad, emblem, pet, wish, pointer, shadow, stars); }

static const char* PadOf(Element element) {
    switch (element) {
        case Element::fire:
            return "expeditions/place";
        case Element::wood:
            return "expeditions/place@wood";
        case Element::water:
            return "expeditions/place@water";
        default:
            return "expeditions/place@cloud";
    }
}

void SelectedDroneCell::ShowWish(const HuntRequirementData& asked) {
    // An element that isn't compared counts as unknown, which gives the cloud pad and no emblem.
    const Element element = asked.isCompareElement ? asked.element : Element::unknown;
    pad->GetObject().SetActive(true);
    pad->Show(PadOf(element));
    emblem->GetObject().SetActive(element != Element::unknown);
    emblem->Show(EmblemOf(element));
    wish->SetActive(asked.isCompareEvolution && asked.evolution > 0);
    stars->SetText(std::to_string(asked.evolution));
    pet->GetObject().SetActive(false);
    shadow->SetActive(false);
}

// A pet type or evolution that has no model leads to a null picture instead of a crash here.
void SelectedDroneCell::ShowPet(const LightweightDroneInfo& who) {
    const IPetInfo* info = DOListPet::GetPetInfo(who.type);
    const ModelInfo* model = info ? info->Model(who.evolution) : nullptr;
    pad->GetObject().SetActive(false);
    emblem->GetObject().SetActive(false);
    wish->SetActive(false);
    pet->GetObject().SetActive(true);
    shadow->SetActive(true);
    pet->Show(model ? model->Icon() : nullptr);
}

void SelectedDroneCell::SetPointerBorderEnabled(bool on) { pointer->SetActive(on); }
// Moves the cell's own pet picture, so ShowPet has to come first. The world position is turned
// into the cell's space, and from there the picture slides to its seat.
void SelectedDroneCell::HopFrom(Vec2 place) const {
    static constexpr Vec2 seat{0, 34};
    auto& box = pet->GetObject().Get<Box>();
    KillTweens(pet->GetObject());
    box.SetOffset(GetObject().Place().Inverse() * place);
    SlideTo(box, seat, 0.35f).Ease(Ease::OutCubic).Then(this, [this] {
        PunchScale(pet->GetObject(), {0.12f, -0.1f}, 0.4f, 3);
    });
}

Button& SelectedDroneCell::Tapped() const { return GetObject().Get<Button>(); }

}  // namespace game
