#pragma once
// How an event has ended: who was the best, where the player stands and what that has won. It only tells: the
// rewards come as the service says. Whoever hears of a result opens it; its template is
// ui/menu/scoreevents/result.
//
//     co_await PopupManager::Instance()
//         .Open<EventResultController>("ui/menu/scoreevents/result", result).UntilClosed();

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
