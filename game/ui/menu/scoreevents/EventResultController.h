#pragma once
// How an event has ended: who was the best, where the player stands and what that has won. It only tells: the
// rewards come by letter. It greets the player who comes back; its template is ui/menu/scoreevents/result.

#include <vector>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
}

namespace game {

class EventPrizeRowController;
class LeaderboardRowController;
struct WSEventResult;

class EventResultController final : public IPopupController {
    COMPONENT(EventResultController, IPopupController)

  public:
    void Init(const WSEventResult& lastWeekResult);

    void OnCreated() override;

  private:
    Ref<Label> txtName;
    std::vector<Ref<LeaderboardRowController>> top3Rows;
    Ref<LeaderboardRowController> myRow;
    Ref<EventPrizeRowController> prizeRow;
    Ref<Object> noRewardRow, rewardTip;
    Ref<Button> close;
};

}  // namespace game
