#include "game/ui/popups/RewardDetailPanelController.h"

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
#include "game/ui/cards/ModelLook.h"

namespace game {

DESCRIBE(RewardDetailPanelController) {
    AUTHORED(panelAnimator, picture, emblem, look, stars, title, quantity, description, submit);
}

void RewardDetailPanelController::OnCreated() {
    submit->tapped.Add(this, &RewardDetailPanelController::OnButtonOKClicked);
}

void RewardDetailPanelController::Init(const WSRewardData& reward, const std::string& described) {
    using enum WSRewardData::RewardType;
    const auto kind = reward.Kind();
    const ItemID id = kind == item        ? reward.item->infoId
                      : kind == equipment ? reward.equipment->infoId
                                          : ItemID::none;
    const ItemInfo* info = DOListItem::GetItemInfo(id);
    picture->Show(info ? info->icon : nullptr);
    emblem->GetObject().SetActive(kind == pet);
    const IPetInfo* known = kind == pet ? DOListPet::GetPetInfo(reward.pet->petType) : nullptr;
    const ModelInfo* model = known ? known->Model(reward.pet->levelEvolution) : nullptr;
    look->Show(model);
    const auto orOwn = [&](const std::string& own) { return described.empty() ? own : described; };
    if (kind == pet) {
        if (model && look->IsEmpty()) picture->Show(model->modelSprite);
        if (known) emblem->Show(EmblemOf(known->element));
        const bool isFood = known && known->IsFood();  // nobody who flies along
        Show(known ? known->PetName() : "",
             orOwn(isFood ? known->Description() : Texts::Of("Item/RewardPopUp_Kinnabel")), reward.petCount,
             reward.pet->levelEvolution);
    } else {
        const int rarity = kind == equipment ? static_cast<int>(reward.equipment->rarity) + 1 : 0;
        Show(info ? info->MyName() : "", orOwn(info ? info->Description() : ""),
             kind == item ? reward.item->quantity : 1, rarity);
    }
    AudioManager::PlaySound("showRewardPanel");
    OnBackKey("RewardDetailPanelController_OnButtonOKClicked", [this] { OnButtonOKClicked(); });
}

void RewardDetailPanelController::Show(const std::string& called, const std::string& described, int count,
                                       int numberOfStars) {
    title->SetText(called);
    description->SetText(described);
    quantity->SetText(count > 1 ? Format("x{0:N0}", count) : "");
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
