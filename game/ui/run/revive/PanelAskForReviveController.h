#pragma once
// Over the fight, which stands still: shall it go on, with one of the player's ships? For diamonds, for a
// video, or not at all once there was time to think. Impatient taps beside the window make that shorter.

#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/fight/run/ReviveOffer.h"
#include "game/ui/run/ToggleSquad.h"
#include "game/ui/run/counters/WaveProgressBar.h"
#include "game/ui/run/revive/ReviveOffersController.h"

namespace game {

class ShopBuyButton;

class PanelAskForReviveController final : public ReviveOffer {
    COMPONENT(PanelAskForReviveController, ReviveOffer)
  public:
    bool CanRevive() const override;
    Request<std::optional<int>> Show() override;

    void OnCreated() override;

  private:
    enum class Decision { open, goesOn, givesUp };

    Routine Ask(Answer<std::optional<int>> next);
    Routine CountDown();
    void Install();
    void ShowDiamonds();
    void LetGiveUp(bool on);
    void Do(Routine (PanelAskForReviveController::*way)());
    Routine ReviveByDiamond();
    Routine ReviveByVideo();
    void GoOn();

    Ref<Group> view;
    Ref<WaveProgressBar> waveProgressBar;
    Ref<ToggleSquad> toggleSquad;
    Ref<ShopBuyButton> btnReviveByDiamond, btnReviveByVideoAds;
    Ref<Button> next, shade;
    Ref<Object> hurry;  // says that a tap makes the time fly
    Ref<Label> textTimeLeft, textMyDiamonds, txtVipBenefit;
    Ref<ReviveOffersController> offers;

    Decision decision = Decision::open;
    Routine doing;  // the player pays or watches; the time waits
    double timeLeft = 0;
    int revived = 0, byDiamonds = 0, byVideo = 0;  // in this run
};

}  // namespace game
