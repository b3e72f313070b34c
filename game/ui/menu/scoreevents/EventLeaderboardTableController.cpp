/*
 * Loads the board of an event and shows it as rows. LoadData decides where the board comes from:
 * the one already here, the one EventBoards has kept, or the service. A reply goes through
 * HandleLoadLeaderboardResponse, which stores it before Show draws the rows. The loading routine
 * reads eventData, so that has to be set before it starts.
 */
#include "game/ui/menu/scoreevents/EventLeaderboardTableController.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/RowList.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/ui/menu/league/LeaderboardRowController.h"
#include "game/ui/widgets/ScrollRectDragToRefreshController.h"

namespace game {

DESCRIBE(EventLeaderboardTableController) { AUTHORED(board, rows, view, txtNoInternet); }

using Board = EventBoards::Board;

void EventLeaderboardTableController::OnCreated() {
    // Set once with no rows; it reads the board at the time a row is drawn, so a Refresh with the
    // new size is enough after a load.
    rows->Show(0, [this](Object& row, size_t i) {
        row.Get<Button>().SetEnabled(false);  // nothing follows from a tap
        row.Get<LeaderboardRowController>().SetData(LeaderboardRowController::RowType::League,
                                                    leaderboard->leaderboard.at(i));
    });
    // A pull during a load starts no second one; the reply to the first also ends the pull.
    view->onRefreshTriggered.Add(this, [this] {
        if (!loading) loading = StartRoutine(LoadLeaderboard(false));
    });
}

void EventLeaderboardTableController::LoadData(std::shared_ptr<DungeonEventData> event) {
    const auto& kept = EventBoards::Current().kept;
    // After Forget there is no event, so even the same id counts as a new one here.
    if (!eventData || eventData->eventId != event->eventId) {
        const bool isKept = board == Board::OfEvent && kept && kept->eventId == event->eventId;
        leaderboard.reset();
        if (isKept) leaderboard = kept->board;
        eventData = std::move(event);
        // A load for the event before must not put its reply on this board.
        loading.Stop();
    }
    Show(true);
    if (leaderboard || loading) return;
    // Show has just turned the sign on if there is no board; it goes off again while the load
    // runs.
    txtNoInternet->SetActive(false);
    loading = StartRoutine(LoadLeaderboard(true));
}

EventStanding EventLeaderboardTableController::Standing() const {
    return leaderboard ? EventBoards::StandingOn(*leaderboard) : EventStanding();
}

// The first time the screen is covered; who pulls the list down sees the sign above it.
Routine EventLeaderboardTableController::LoadLeaderboard(bool isFirst) {
    // Held until the routine ends, so the cover stays until the reply is shown.
    const Hold busy = isFirst ? LoadingCanvas::Show() : Hold();
    HandleLoadLeaderboardResponse(co_await EventBoards::Current().loadBoard(*eventData, board));
}

// One that fails leaves what was there.
void EventLeaderboardTableController::HandleLoadLeaderboardResponse(
    WSReply<WSEventLeaderboardResponse> reply) {
    view->FinishRefresh();
    if (!reply) return Show(false);
    leaderboard = std::move(reply.record);
    // Prepared before it is copied, so the kept board can be shown later without this step.
    EventBoards::Prepare(*leaderboard, eventData->eventId, board);
    if (board == Board::OfAllDays)
        EventBoards::Remember(*leaderboard, eventData->eventId, board);
    else
        EventBoards::Current().kept = {eventData->eventId, *leaderboard};
    Show(true);
}

void EventLeaderboardTableController::Show(bool scrollsToPlayer) {
    // The sign depends on the board and not on the last reply: a pull that fails leaves the old
    // rows without it.
    txtNoInternet->SetActive(!leaderboard);
    rows->Refresh(leaderboard ? leaderboard->leaderboard.size() : 0);
    if (!leaderboard || !scrollsToPlayer) return;
    const auto& players = leaderboard->leaderboard;
    const auto me = std::ranges::find_if(players, &WSLeaderBoardItem::IsMe);
    if (me != players.end()) rows->ScrollTo(static_cast<size_t>(me - players.begin()));
}

// The rows stay for now; the next LoadData replaces them. A load that is stopped brings no reply
// to end the pull, so that is done here.
void EventLeaderboardTableController::Forget() {
    loading.Stop();
    view->FinishRefresh();
    eventData.reset();
}

}  // namespace game
