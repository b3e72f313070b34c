#pragma once
// The tower of trials, a page of the chooser of battles: the next floor is an open hall, with who waits in it
// and what is won there. Keys open another tower, from the first floor on; they come back each Monday. Its
// template is ui/menu/tower/page.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class ModelLook;
class RewardChips;
class ShopBuyButton;
class SkyWindow;
class UIMapList_Controller;
class UITrialList_Controller;

class UITowerOfTrials_Controller final : public Component {
    COMPONENT(UITowerOfTrials_Controller, Component)

  public:
    void Refresh();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    void ShowFloor(int floor);
    void ShowKeys();
    Routine Play();
    Routine Reset();

    Ref<UIMapList_Controller> mapList;
    Ref<SkyWindow> window;
    Ref<Label> textFloorLevel, textStaminaCost, textNote;
    Ref<RewardChips> rewardList;
    Ref<UITrialList_Controller> trialList;
    std::vector<Ref<ImageView>> monsterList, keys;
    Ref<Object> panelCleared, panelLocked;
    Ref<Button> buttonBattle, ship;
    Ref<ShopBuyButton> buttonReset;
    Ref<ClockTicker> txtTimeLeft;
    Ref<ModelLook> flying;
    Routine doing;
};

}  // namespace game
