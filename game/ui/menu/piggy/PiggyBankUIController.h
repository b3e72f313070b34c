#pragma once
// The piggy bank has outgrown its sty: diamonds rise behind its glass belly, and for money it opens. Where a
// second one is on, it looks out of the sty and changes places when it is tapped. Its template is
// ui/menu/piggy/bank.
//
//     co_await Go("PiggyBanks", {.what = "MetaEvent_PiggyBankStage_1"});

#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/piggy/PiggyBankLook.h"

namespace engine {
class Box;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;

class PiggyBankUIController final : public MenuScreen {
    COMPONENT(PiggyBankUIController, MenuScreen)

  public:
    static Routine GreetIfDue();  // a new event, or one that has just become full

    void OnCreated() override;
    void OnEnabled() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;
    void OnLeaving() override;

  private:
    void OnBreakClick();
    void OnWatchRVClick();
    void Show(const PiggyBankLook& look);
    void ShowSaved(const PiggyBankLook& look);
    void ShowVideo(const PiggyBankLook& look);

    PiggyBanks::Bank bank;
    Ref<Label> textTitle, textDescription, textDiamond, textDiamondMax, textPrice, textVip, badgeTxt, txtRV;
    Ref<ClockTicker> txtTime;
    Ref<Button> btnBreak, btnRV, other;
    Ref<Object> completed, diamondContainer, feeding, glowDiamond, rosette;
    Ref<Box> diamonds;  // they rise
    float shown = 0;    // how full it was when it was last looked at
};

}  // namespace game
