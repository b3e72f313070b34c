/*
 * Lists the prizes of an event or of a day and scrolls to the one the player would win now.
 * Whether eventData is set decides between the two, both for the rows and for the count. The
 * prizes of an event are loaded and kept with its id, while those of a day are at hand in the
 * catalogue.
 */
#include "game/ui/menu/scoreevents/EventPrizesController.h"

#include <algorithm>

#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/ui/menu/scoreevents/EventPrizeRowController.h"

namespace game {

DESCRIBE(EventPrizesController) { AUTHORED(txtTitle, rows, nothing); }

static const std::vector<TourTheSkyDailyPrizeItem>& PrizesOfDay() {
    return TourTheSkyDailyPrizeInfo::Instance().prizes;
}

void EventPrizesController::OnCreated() {
    rows->Show(0, [this](Object& row, size_t i) {
        auto& shown = row.Get<EventPrizeRowController>();
        // Compared as signed numbers, so that -1 marks no row.
        const bool isCurrent = static_cast<int>(i) == currentPrize;
        if (eventData)
            shown.SetData(EventPrizeRowController::LookOf(prizes.at(i).prize), prizes[i], isCurrent);
        else
            shown.SetData(PrizesOfDay().at(i), isCurrent);
    });
}

void EventPrizesController::Show(std::shared_ptr<const DungeonEventData> event,
                                 const EventStanding& standing) {
    eventData = std::move(event);
    player = standing;
    txtTitle->SetText(eventData->myName);
    // The same event again needs no load; the new standing alone may move the mark to another row.
    if (eventId == eventData->eventId) return RefreshData();
    prizes.clear();
    rows->Refresh(0);
    nothing->SetActive(false);
    loading = StartRoutine(LoadDungeonEventPrize());
}

void EventPrizesController::ShowPrizesOfDay(const EventStanding& standing) {
    eventData = nullptr;
    player = standing;
    txtTitle->SetTerm("Leaderboard/PrizesOfDay");
    RefreshData();
}

// Who asks in vain can ask again.
Routine EventPrizesController::LoadDungeonEventPrize() {
    const Hold busy = LoadingCanvas::Show();
    const auto reply = co_await EventBoards::Current().loadPrizes(*eventData);
    eventId = reply ? eventData->eventId : "";
    prizes = reply.record.prizeBoard;
    RefreshData();
}

void EventPrizesController::RefreshData() {
    const size_t count = eventData ? prizes.size() : PrizesOfDay().size();
    // The standing is given in the measure of each list: percent for an event, a share for a day.
    currentPrize = eventData ? FindPrize(prizes, player, player.Percent())
                             : FindPrize(PrizesOfDay(), player, player.Share());
    nothing->SetActive(count == 0);
    rows->Refresh(count);
    // Without a prize the list goes to its first row, as -1 is no place to scroll to.
    rows->ScrollTo(static_cast<size_t>(std::max(currentPrize, 0)));
}

}  // namespace game
