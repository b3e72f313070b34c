#pragma once
// Reminds who leaves a result that there is still a chest, which opens for a video. Who doesn't care can have
// peace for the day.

#include <optional>

#include "engine/base/Request.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace game {

class AdditionalRewardNoticePanelController final : public IPopupController {
    COMPONENT(AdditionalRewardNoticePanelController, IPopupController)

  public:
    static Request<bool> Ask();  // whether the player wants to watch it

    void Init(const engine::Answer<bool>& wantsToWatch);
    void OnCreated() override;
    void OnReturned() override;

  private:
    void OnBackKey() override { OnCloseClicked(); }
    void OnGetClicked();
    void OnCloseClicked() { Hide(false); }
    void Hide(bool watches);

    Ref<Label> txtVipBenefit, txtDailyLimit;
    Ref<Toggle> toggleDontShowAgain;
    Ref<Button> get, x;
    std::optional<engine::Answer<bool>> answer;  // for one showing
};

}  // namespace game
