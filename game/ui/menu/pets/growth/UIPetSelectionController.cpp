/*
 * Fills one bubble in one of two states: taken by a given pet, or empty with a hint of who is
 * wanted. Show and ShowEmpty each switch both halves, so either may follow the other on the same
 * bubble.
 */
#include "game/ui/menu/pets/growth/UIPetSelectionController.h"

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(UIPetSelectionController) {
    AUTHORED(button, full, empty, plus, star, textStars, portrait, wanted, stars);
}

void UIPetSelectionController::Show(const PetDetail& pet) {
    const IPetInfo* info = pet.Info();
    const ModelInfo* model = info ? info->Model(pet.levelEvolution) : nullptr;
    full->SetActive(true);
    empty->SetActive(false);
    portrait->Show(model ? model->Icon() : nullptr);
    stars->SetStar(pet.levelEvolution, pet.levelEvolution);
}

void UIPetSelectionController::ShowEmpty(const Picture* who, int withStars) {
    full->SetActive(false);
    empty->SetActive(true);
    // The plus stands only when neither a picture nor stars narrow the choice.
    plus->SetActive(!who && withStars == 0);
    star->SetActive(withStars > 0);
    textStars->SetText(std::to_string(withStars));
    wanted->GetObject().SetActive(who);
    wanted->Show(who);
}

// In a bow below the pet that they wait for.
void UIPetSelectionController::Lie(size_t index, size_t count) {
    // Offsets centre on the middle bubble: of three, they lie at -147, 0 and 147 across, the outer
    // two about 16 off the middle one's height. Needs count of at least 1, since count - 1 is
    // unsigned.
    const float across = 147 * (static_cast<float>(index) - static_cast<float>(count - 1) / 2);
    GetObject().Get<Box>().SetOffset({across, across * across / 1350});
}

const Picture* UIPetSelectionController::Portrait() const { return portrait->Shown(); }

}  // namespace game
