#pragma once
// Presents one thing that the player has just got, in its light: an item, a pet or something to wear. Opened
// by PopupManager::CreatePopupReward.

#include "game/ui/framework/IPopupController.h"

namespace engine {
class Animator;
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ModelLook;
struct WSRewardData;

class RewardDetailPanelController final : public IPopupController {
    COMPONENT(RewardDetailPanelController, IPopupController)

  public:
    // A description takes the place of the thing's own.
    void Init(const WSRewardData& reward, const std::string& description);
    void OnCreated() override;

  private:
    void Show(const std::string& called, const std::string& described, int quantity, int numberOfStars);
    void OnButtonOKClicked();

    Ref<Animator> panelAnimator;
    Ref<ImageView> picture, emblem;  // of a pet's element
    Ref<ModelLook> look;
    Ref<Object> stars;
    Ref<Label> title, quantity, description;
    Ref<Button> submit;
};

}  // namespace game
