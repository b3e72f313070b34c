#pragma once
// The wheel of luck at the fair: a light runs round its gondolas and stops at the prize. A turn costs
// diamonds or a video, some are free; now and then a new wheel comes, or at once for diamonds. Its template
// is ui/menu/wheel/wheel.

#include <vector>

#include "engine/base/Hold.h"
#include "engine/ui/Button.h"
#include "game/player/progress/shop/wheel/LuckyWheel.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/wheel/WheelLight.h"

namespace engine {
class Group;
class Label;
class Toggle;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;
class RvAdButton;
class WheelGondola;

class LuckyWheelController final : public MenuScreen {
    COMPONENT(LuckyWheelController, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;
    bool StepBack() override { return static_cast<bool>(rolling); }  // it can't be left while it turns
    void OnLeaving() override;

  private:
    // ---- what can be done
    void OnButtonSpinDiamondClicked();
    void OnButtonSpinVideoClicked();
    void OnRefreshClicked();
    void Spin(LuckyWheel::Turn turn);
    static void Answer(Ref<LuckyWheelController> self, LuckyWheel::Turn turn, const LuckyWheel::Spun& spun);
    static Routine RefreshLuckyWheel(Ref<LuckyWheelController> self, bool isFree);

    // ---- the wheel
    Routine Roll(LuckyWheel::Spun spun);
    void ShowPrizes();
    void PlaceLight();
    void RestButtons(bool rest);  // while it turns

    // ---- buttons
    void RefreshVideoSpinButton();
    void ShowRefresh();

    Ref<Button> btnSpinDiamond, btnVideoSpin, btnRefresh, info, skip;
    Ref<Label> txtSpin, txtSpinLeft, txtRefreshPrice;
    Ref<CurrencyCostItemUI> spinCost;
    Ref<Object> then;  // "then" so much: the next turn is free
    Ref<RvAdButton> film;
    Ref<Object> videoReady, videoWaiting, refreshLater, refreshNow;
    Ref<ClockTicker> videoCountdown, refreshCountdown;
    Ref<Toggle> dontShowAgainToday;

    TemplateRef gondola;
    Ref<Object> ring, halo;
    Ref<Group> foot;
    std::vector<Ref<WheelGondola>> gondolas;  // clockwise from the top
    WheelLight light;
    bool isAsked = false;  // a turn, and not answered yet
    bool isHurried = false;
    Routine rolling, renewing;
    Holds turning{[this](bool held) { RestButtons(held); }};
    bool couldWatch = false, hasWatched = false;  // when it opened, and since then
};

}  // namespace game
