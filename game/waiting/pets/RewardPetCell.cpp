/*
 * Shows one pet or an empty cell, and hands taps to the callback its screen has set. SetData
 * shares ownership of the pet, and that pointer also decides whether a tap counts.
 */
#include "game/waiting/pets/RewardPetCell.h"

#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/ui/cards/CardLooks.h"

namespace game {

DESCRIBE(RewardPetCell) { AUTHORED(imgIcon, imgBorder); }

void RewardPetCell::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, [this] {
        // The callback is looked up at the tap, so it may be set after creation.
        if (data && onClick) onClick(*this);
    });
}

void RewardPetCell::SetData(std::shared_ptr<const PetDetail> pet) {
    data = std::move(pet);
    for (const auto& image : {imgIcon, imgBorder}) image->GetObject().SetActive(data != nullptr);
    if (!data) return;
    const IPetInfo* info = data->Info();
    const ModelInfo* model = info ? info->Model(data->levelEvolution) : nullptr;
    imgIcon->Show(model ? model->Icon() : nullptr);
    // A pet without info or with an unknown element gets the frame of water.
    imgBorder->Show(FrameOf(info && info->element != Element::unknown ? info->element : Element::water));
}

}  // namespace game
