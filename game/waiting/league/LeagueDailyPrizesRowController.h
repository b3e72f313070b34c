#pragma once
// What a place on the board brings at the end of a day. Its template is waiting/league/daily-row.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class RewardCellController;
struct LeagueDailyPrizeitem;

class LeagueDailyPrizesRowController final : public Component {
    COMPONENT(LeagueDailyPrizesRowController, Component)

  public:
    void SetData(const LeagueDailyPrizeitem& prize, bool isCurrentRank);

  private:
    Ref<Label> txtTop;
    Ref<Object> currentRank, others;  // the cloth of the player's own place, and of all others
    std::vector<Ref<RewardCellController>> rewardCtrls;
};

}  // namespace game
