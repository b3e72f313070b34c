#pragma once
// Presents one thing that the player has just got, in its light: an item, a pet, something to wear, a perk of
// the season or points of it. Opened by PopupManager::CreatePopupReward and its sisters.

#include "game/catalogue/Element.h"
#include "game/shell/popups/IPopupController.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace engine {
class Button;
}

namespace game {

class ModelLook;
struct ModelInfo;

// What is said and shown of it.
struct PresentedReward {
    const Picture* picture = nullptr;
    const ModelInfo* model = nullptr;  // of a pet: it comes alive
    Element element = Element::unknown;
    std::string name, description;
    int quantity = 0, stars = 0;
    RewardCellController::IconType type{};
    bool isLetter = false;

    // A description takes the place of the thing's own.
    static PresentedReward Of(const WSRewardData& reward, const std::string& description);
    static PresentedReward OfPerk(ItemID perk);
    static PresentedReward OfSeasonPoints(int quantity);
};

class RewardDetailPanelController final : public IPopupController {
    COMPONENT(RewardDetailPanelController, IPopupController)

  public:
    void Init(const PresentedReward& reward);
    void OnCreated() override;

  private:
    void OnButtonOKClicked();

    Ref<Animator> panelAnimator;
    Ref<ImageView> picture, imgLetter, emblem;  // of its element
    Ref<Object> letterContainer, shard, stars, effect4Stars, effect5Stars;
    Ref<ModelLook> look;
    Ref<Label> title, quantity, description;
    Ref<Button> submit;
};

}  // namespace game
