#pragma once
// Tells who is tired of ads that any purchase ends them, and sells a pack of diamonds for that.
//
//     RemoveAdsController::Show();

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class RemoveAdsController final : public IPopupController {
    COMPONENT(RemoveAdsController, IPopupController)

  public:
    static void Show();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    void Refresh();

    Ref<Label> txtDiamond, txtPrice;
    Ref<Button> buy, buttonBack;
};

}  // namespace game
