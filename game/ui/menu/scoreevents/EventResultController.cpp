/*
 * Tells the player how an event ended, in a popup. ShowIfDue takes a waiting result, opens the
 * popup with it and waits until it is closed; without a result it does nothing. Init then fills
 * the rows of the best, the player's own row and the prize.
 */
#include "game/ui/menu/scoreevents/EventResultController.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/net/EventBoards.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/league/LeaderboardRowController.h"
#include "game/ui/menu/scoreevents/EventPrizeRowController.h"

namespace game {

DESCRIBE(EventResultController) {
    AUTHORED(txtName, top3Rows, myRow, prizeRow, noRewardRow, rewardTip, close);
}

void EventResultController::OnCreated() {
    close->tapped.Add(this, [this] { Close(); });
}

static Routine ShowIfDue() {
    const auto result = ScoreEvents::TakeResult();
    if (!result) return {};
    // The result is a parameter and not a capture: the routine keeps its parameters, while the
    // lambda is gone as soon as it has been called.
    return [](WSEventResult ended) -> Routine {
        co_await PopupManager::Instance()
            .Open<EventResultController>("ui/menu/scoreevents/result", ended)
            .UntilClosed();
    }(*result);
}
static const Place greeting("EventResult", {.opens = ShowIfDue});

// Without a player the row is hidden, so a board with two players leaves the third row out.
static void ShowPlayer(LeaderboardRowController& row, const WSLeaderBoardItem* player) {
    row.GetObject().SetActive(player);
    row.GetObject().Get<Button>().SetEnabled(false);  // nothing follows from a tap
    if (player) row.SetData(LeaderboardRowController::RowType::League, *player);
}

void EventResultController::Init(const WSEventResult& lastWeekResult) {
    txtName->SetText(lastWeekResult.name);
    const auto& best = lastWeekResult.top3;
    for (size_t i = 0; i < top3Rows.size(); ++i)
        ShowPlayer(*top3Rows[i], i < best.size() ? &best[i] : nullptr);
    // Whoever is among the best is already in a row above, so the row of one's own stays hidden.
    const bool isOneOfThem = std::ranges::any_of(best, &WSLeaderBoardItem::IsMe);
    ShowPlayer(*myRow, lastWeekResult.me && !isOneOfThem ? &*lastWeekResult.me : nullptr);

    const EventPrizeInfo* const look = EventPrizeRowController::LookOf(lastWeekResult.prize);
    // The look alone decides whether there is a prize. If its details are missing, the row is
    // filled from an empty prize.
    if (look) prizeRow->SetData(look, lastWeekResult.prizeInfo.value_or(DungeonEventPrize()), false);
    prizeRow->GetObject().SetActive(look);
    rewardTip->SetActive(look);
    noRewardRow->SetActive(!look);
    EventBoards::Forget(lastWeekResult.eventId);
}

}  // namespace game
