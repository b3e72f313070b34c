// The page of the tour of the sky: the team that everybody flies with, the board of the day and its prizes,
// and the hundred best of all days.

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/Squads.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"
#include "game/ui/menu/scoreevents/EventLeaderboardTableController.h"
#include "game/ui/menu/scoreevents/EventPrizesController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

// Adds the end of the day to the base page: GoTo fixes newDate, Refresh compares it with the
// present time, and Play warns by it. Nothing else sets newDate, so a page left open past that
// moment keeps the processing text until GoTo runs again.
class TourTheSkyLeaderboardController final : public BaseEventLeaderboardController {
    COMPONENT(TourTheSkyLeaderboardController, BaseEventLeaderboardController)

  public:
    void OnCreated() override {
        BaseEventLeaderboardController::OnCreated();
        // The prizes of the day go by the standing in leaderboardPanel, those behind topPrizes by
        // the standing in topTable, so each button has to ask its own table.
        prizes->tapped.Add(this, [this] {
            Enter(eventPrize->GetObject());
            eventPrize->ShowPrizesOfDay(leaderboardPanel->Standing());
        });
        info->tapped.Add(this, [this] {
            Enter(*topLeaderboard);
            topTable->Forget();
            topTable->LoadData(eventData);
        });
        topPrizes->tapped.Add(this, [this] {
            Enter(eventPrize->GetObject());
            eventPrize->Show(eventData, topTable->Standing());
        });
        // When the clock runs out, the refresh finds the day over and swaps the clock for the
        // processing text.
        clockDaily->over.Add(this, [this] { RefreshSoon(); });
    }

  protected:
    void GoTo(const Destination& to) override {
        // Set before the base does its part, so that a refresh started from there already counts
        // to the right day.
        newDate = ServerDay::Current().NextDay();
        BaseEventLeaderboardController::GoTo(to);
    }

    void Refresh() override {
        BaseEventLeaderboardController::Refresh();
        // The mount and the two pets are read from a TourDeSkyDungeon; for another kind of event
        // the cast gives null and the team stays as it was.
        if (const auto* tour = dynamic_cast<const TourDeSkyDungeon*>(eventData.get()))
            team->Load(SquadMembers{tour->mount, tour->leftPet, tour->rightPet});
        // The very moment of newDate already counts as over; the clock is then hidden and not
        // started again, as it has nothing left to count.
        const bool isOver = newDate <= DateTimeHelper::GetTimeNow();
        clockDaily->GetObject().SetActive(!isOver);
        txtTimeLeftDaily->SetTerm(isOver ? "Leaderboard/ProcessingPrize" : "Leaderboard/NextPrizes");
        if (!isOver) clockDaily->CountTo(newDate);
    }

    // A flight that ends on another day counts for none.
    void OnButtonPlayClick() override { doing = StartRoutine(Play()); }

  private:
    Routine Play() {
        const TimeSpan left = newDate - DateTimeHelper::GetTimeNow();
        // The warning comes only when more than zero and less than thirty minutes are left: 29
        // minutes bring it, exactly 30 do not, and neither does a day already over, where left is
        // zero or negative.
        const bool isNear = left > TimeSpan() && left < TimeSpan::Minutes(30);
        if (isNear &&
            !co_await PopupManager::Instance().Ask({.title = Texts::Of("UI/Warning"),
                                                    .message = Texts::Of("Leaderboard/NewDayNear"),
                                                    .submit = Texts::Of("Leaderboard/Leaderboard_Start"),
                                                    .cancel = Texts::Of("UI/Cancel")}))
            co_return;
        // Checked after the question, since the player may have taken a while to answer it.
        if (CanStartGame()) co_await LoadGamePlay(eventData);
    }

    Ref<FormationUiLoader> team;
    Ref<Button> info, topPrizes;
    Ref<Object> topLeaderboard;
    Ref<EventLeaderboardTableController> topTable;
    Ref<EventPrizesController> eventPrize;
    Ref<ClockTicker> clockDaily;
    Ref<Label> txtTimeLeftDaily;  // what it counts to, or that the day is over
    DateTime newDate;             // when the present day ends
};
DESCRIBE(TourTheSkyLeaderboardController) {
    AUTHORED(team, info, topPrizes, topLeaderboard, topTable, eventPrize, clockDaily, txtTimeLeftDaily);
}

}  // namespace game
