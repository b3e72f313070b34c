#pragma once
// A lily on the moon pond that holds the gift of one day: open, or still a bud. Its templates are
// ui/menu/gifts/lily and ui/menu/gifts/bud.

#include "engine/scene/Component.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

namespace game {

class RewardCellController;

class DailyLoginRewardCellController final : public Component {
    COMPONENT(DailyLoginRewardCellController, Component)

  public:
    void SetData(size_t day, const WSRewardData& reward, bool isReceived);  // from 0
    Routine ShowAnimReceivedReward();

  private:
    Ref<RewardCellController> rewardCell;  // explains it
    Ref<Label> txtDay;
    Ref<Object> imgCheck;
    Ref<Object> tag;  // this and the next may be missing
    Ref<Animator> anim;
};

}  // namespace game
