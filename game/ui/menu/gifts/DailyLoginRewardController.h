#pragma once
// The moon pond: one lily opens each day, and holds a gift; a video doubles it. The last one of them all is
// golden. Its template is ui/menu/gifts/pond.

#include <vector>

#include "engine/scene/Template.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace game {

class ClockTicker;
class DailyLoginRewardCellController;

class DailyLoginRewardController final : public MenuScreen {
    COMPONENT(DailyLoginRewardController, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void Refresh() override;

  private:
    void ShowLilies();
    void OnClaimX2Click();
    Routine ShowReward(std::vector<WSRewardData> given);

    Ref<DailyLoginRewardCellController> today, last;
    std::vector<Ref<DailyLoginRewardCellController>> others;  // yesterday, and the days to come
    Ref<Button> claimBtn, claimx2Btn, open;
    Ref<Object> waiting;  // until the next one opens
    Ref<ClockTicker> cdTime;
    Routine claiming;
};

}  // namespace game
