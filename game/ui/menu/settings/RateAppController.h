#pragma once
// Asks the player to rate the game, with one to five stars. Who gives five is led to the shop's reviews; who
// turns away is asked again after some more best scores, and nobody else is. Its template is
// ui/menu/settings/rate.

#include <vector>

#include "game/shell/popups/IPopupController.h"

namespace game {

class RateAppController final : public IPopupController {
    COMPONENT(RateAppController, IPopupController)

  public:
    static Routine ShowIfDue();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    void OnBackKey() override { OnButtonBackClicked(); }
    void Choose(size_t count);
    void OnButtonSubmitClicked();
    void OnButtonBackClicked();

    std::vector<Ref<Object>> stars;
    Ref<Button> btnRate, buttonBack;
    size_t star = 0;  // none chosen yet
};

}  // namespace game
