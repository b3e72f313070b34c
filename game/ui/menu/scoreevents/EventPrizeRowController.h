#pragma once
// What a place on the board of an event wins: how good one has to be, and the rewards. Its template is
// ui/menu/scoreevents/prize.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/progress/EventPrizes.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class RewardCellController;

class EventPrizeRowController final : public Component {
    COMPONENT(EventPrizeRowController, Component)

  public:
    void SetData(const EventPrizeInfo* look, const DungeonEventPrize& prize, bool isCurrentRank);
    void SetData(const TourTheSkyDailyPrizeItem& prize, bool isCurrentRank);  // of a day

    static const EventPrizeInfo* LookOf(EventPrize prize);  // null for none

  private:
    void ShowConditions(const std::string& top, int minimumScore, bool isCurrentRank);

    Ref<ImageView> icon;
    Ref<Label> txtTop, txtScore;
    Ref<Object> currentRank, otherRank;  // its banner
    std::vector<Ref<RewardCellController>> rewardCtrls;
};

}  // namespace game
