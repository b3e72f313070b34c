#pragma once
// The last run has passed others on a board: the player's banner flies up past them, and they tumble a place
// down. A tap skips ahead. It follows the result of a run; its template is ui/menu/league/rank-up.

#include <vector>

#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class LeaderboardRowController;
struct WSRankChanged;

class EndlessModeRankUpController final : public IPopupController {
    COMPONENT(EndlessModeRankUpController, IPopupController)

  public:
    static Routine ShowLast();  // of the last run, until it is closed; none when nobody was passed

    void Init(const WSRankChanged& change);
    void OnButtonNextClicked() { Close(); }

    void OnCreated() override;

  private:
    Routine Climb();
    void Pass(size_t who);
    void Finish();
    void Put(LeaderboardRowController& row, size_t place) const;
    void NumberRows(size_t above);  // so many are still to be passed

    Ref<Label> rank;
    Ref<Object> medal;
    Ref<LeaderboardRowController> myRow;
    std::vector<Ref<LeaderboardRowController>> below4Rows;
    std::vector<Ref<Object>> panelTextDefeated;  // a word on each of those that are passed
    Ref<Button> everywhere, next;
    WSLeaderBoardItem me;
    std::vector<WSLeaderBoardItem> others;  // below the player's new place, the best first
    int newRank = 0;
    size_t passed = 0, shown = 0;  // how many fall back, and how many banners there are below the player's
    Routine climbing;
};

}  // namespace game
