#pragma once
// A league and what it brings at the end, in the lists of prizes and where a result is told. Its template is
// ui/menu/league/prize-row.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class RewardCellController;

class LeaguePrizeRow final : public Component {
    COMPONENT(LeaguePrizeRow, Component)

  public:
    // What it takes to be there is a score or a number of trophies.
    void SetData(const std::string& name, const Picture* icon, int minimum,
                 const std::vector<WSRewardData>& rewards, bool isMe);

  private:
    Ref<ImageView> imgLeague;
    Ref<Label> txtLeagueName, txtMinimum;
    Ref<Object> mine, others;  // the cloth of the player's own league, and of all others
    std::vector<Ref<RewardCellController>> rewardCtrls;
};

}  // namespace game
