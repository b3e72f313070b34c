/*
 * Explains one reward in a panel. Init decides what the reward is, a pet before anything else, and
 * finds its picture or model; Show then writes the texts and stars. The button and the back key
 * share one handler, which first cuts the opening animation short and closes the panel only when
 * that is over.
 */
#include "game/ui/framework/RewardDetailPanelController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/AudioManager.h"
#include "game/ui/cards/CardLooks.h"

namespace game {

DESCRIBE(RewardDetailPanelController) {
    AUTHORED(panelAnimator, picture, emblem, look, stars, title, quantity, description, submit);
}

void RewardDetailPanelController::OnCreated() {
    submit->tapped.Add(this, &RewardDetailPanelController::OnButtonOKClicked);
}

void RewardDetailPanelController::Init(const WSRewardData& reward, const std::string& described) {
    for (size_t i = 0; i < look->ChildCount(); ++i) look->Child(i).Destroy();
    // An item goes before equipment if both are set; with neither, the id is none.
    const ItemID id = reward.item        ? reward.item->infoId
                      : reward.equipment ? reward.equipment->infoId
                                         : ItemID::none;
    const ItemInfo* item = DOListItem::GetItemInfo(id);
    // A pet may still replace this picture further down.
    picture->Show(item ? item->icon : nullptr);
    emblem->GetObject().SetActive(reward.pet.has_value());
    // A description from the caller wins over the reward's own, unless it is empty.
    const auto orOwn = [&](const std::string& own) { return described.empty() ? own : described; };
    if (reward.pet) {
        const IPetInfo* pet = DOListPet::GetPetInfo(reward.pet->petType);
        const ModelInfo* model = pet ? pet->Model(reward.pet->levelEvolution) : nullptr;
        // The prefab is preferred; the flat sprite is only for models that have none.
        if (model && model->prefab)
            model->prefab->CreateLooks(look.Get()).SetLocalPosition({});
        else if (model)
            picture->Show(model->modelSprite);
        if (pet) emblem->Show(EmblemOf(pet->element));
        Show(pet ? pet->PetName() : "", orOwn(Texts::Of("Item/RewardPopUp_Kinnabel")), reward.petCount,
             reward.pet->levelEvolution);
    } else {
        // Equipment shows one star more than the value of its rarity: 0 gives one star, 3 gives
        // four. Plain items pass 0 and show none.
        const int rarity = reward.equipment ? static_cast<int>(reward.equipment->rarity) + 1 : 0;
        Show(item ? item->MyName() : "", orOwn(item ? item->Description() : ""),
             reward.item ? reward.item->quantity : 1, rarity);
    }
    AudioManager::PlaySound("showRewardPanel");
    OnBackKey("RewardDetailPanelController_OnButtonOKClicked", [this] { OnButtonOKClicked(); });
}

void RewardDetailPanelController::Show(const std::string& called, const std::string& described, int count,
                                       int numberOfStars) {
    title->SetText(called);
    description->SetText(described);
    // A single thing needs no number: 1 or less clears the label, 2 gives x2.
    quantity->SetText(count > 1 ? Format("x{0:N0}", count) : "");
    // The stars are already in the template and are only switched on or off, so a number above the
    // count of children just lights them all.
    for (size_t i = 0; i < stars->ChildCount(); ++i)
        stars->Child(i).SetActive(static_cast<int>(i) < numberOfStars);
}

// Who can't wait sees it at once, and closes it with the next tap.
void RewardDetailPanelController::OnButtonOKClicked() {
    if (panelAnimator->IsPlaying("Show"))
        panelAnimator->SkipToEnd();
    else
        Close();
}

}  // namespace game
