/*
 * Shows the board of the running season or, in its place, the reason there is none.
 * RefreshLeaderboard starts a load, after which RefreshUI picks one panel from what
 * SeasonLeague::Current() holds and lets ShowSeason or ShowPause fill it. The clocks lead back
 * into this: the end of a season or of a pause loads again, the end of a day only redraws. The
 * members loading, flying and looking each keep their kind of routine from running twice.
 */
#include "game/waiting/league/LeagueLeaderboardPanelController.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/catalogue/GameInformation.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/progress/league/SeasonLeague.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/league/LeaderboardRowController.h"
#include "game/ui/widgets/ScrollRectDragToRefreshController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/waiting/league/LeagueDailyPrizesController.h"
#include "game/waiting/league/LeagueSeasonPrizesController.h"

namespace game {

DESCRIBE(LeagueLeaderboardPanelController) {
    AUTHORED(panelLeaderboard, panelUpdateApp, panelNoInternet, panelEndOfSeason, processingSeasonPrizes,
             nextSeasonTimeLeftContainer, myLoadingView, rows, dragToRefreshController, txtSeasonName,
             textCost, txtProcessingDaily, txtTimeLeft, txtTimeLeftDaily, txtTimeLeftNextSeason, play,
             buttonDailyPrize, buttonSeasonInfo);
}

// The comparison is strict: at the very moment of seasonEnds the season is already over.
static bool IsRunning() { return SeasonLeague::Current().seasonEnds > DateTimeHelper::GetTimeNow(); }

void LeagueLeaderboardPanelController::OnCreated() {
    const auto refresh = [this] { RefreshLeaderboard(); };
    dragToRefreshController->onRefreshTriggered.Add(this, refresh);
    txtTimeLeftNextSeason->over.Add(this, refresh);
    txtTimeLeft->over.Add(this, [refresh] {
        Session::Current().didLoadSeasonPrize = false;  // another season brings other prizes
        refresh();
    });
    // Needs no load: nextPrize has been reached by then, so the redraw itself switches to the
    // processing text.
    txtTimeLeftDaily->over.Add(this, [this] { RefreshUI(); });
    play->tapped.Add(this, [this] {
        if (!flying) flying = StartRoutine(Play());
    });
    buttonDailyPrize->tapped.Add(this, [this] {
        // Own() is asked only once a board has been loaded; before that the page opens on
        // Trainers_III.
        const bool isTold = SeasonLeague::Current().Told() != nullptr;
        if (!looking)
            looking = StartRoutine(LeagueDailyPrizesController::Show(
                isTold ? SeasonLeague::Current().Own() : League::Trainers_III,
                SeasonLeague::Current().Rank()));
    });
    buttonSeasonInfo->tapped.Add(this, [this] {
        const auto* told = SeasonLeague::Current().Told();
        // Shares looking with the daily prizes, so the two buttons cannot open their pages at the
        // same time.
        if (!looking) looking = StartRoutine(LeagueSeasonPrizesController::Show(told ? told->trophy : 0));
    });
    textCost->SetText(std::to_string(GameInformation::Instance().endlessModeInfo.energyCost));
}

// ---- the board

void LeagueLeaderboardPanelController::RefreshLeaderboard() {
    // A request during a load is dropped, as the running one will redraw the page anyway.
    if (!loading) loading = StartRoutine(LoadAndShow());
}

Routine LeagueLeaderboardPanelController::LoadAndShow() {
    // The loading view appears only when there is nothing to show yet; a later load leaves the old
    // board in sight.
    myLoadingView->SetActive(!SeasonLeague::Current().Told());
    co_await SeasonLeague::Current().Load();
    // Comes after Load, because whether a season is running is known from what that brought.
    if (SeasonLeague::Current().Told() && IsRunning()) co_await SeasonLeague::Current().LoadPrizes();
    myLoadingView->SetActive(false);
    // Called after every load, whether or not a drag began it, so the control does not stay
    // waiting.
    dragToRefreshController->FinishRefresh();
    RefreshUI();
}

void LeagueLeaderboardPanelController::RefreshUI() {
    const auto* told = SeasonLeague::Current().Told();
    // With the four switches below, exactly one panel is on: no data, too old an app, a running
    // season or the pause. An app that is too old hides the board even in a running season.
    const bool isTooOld = told && told->hasNewVersion, isOn = told && !isTooOld && IsRunning();
    panelNoInternet->SetActive(!told);
    panelUpdateApp->SetActive(isTooOld);
    panelLeaderboard->SetActive(isOn);
    panelEndOfSeason->SetActive(told && !isTooOld && !isOn);
    if (isOn)
        ShowSeason();
    else if (told && !isTooOld)
        ShowPause();
}

void LeagueLeaderboardPanelController::ShowSeason() {
    const auto& told = *SeasonLeague::Current().Told();
    txtSeasonName->SetText(SeasonLeague::Current().SeasonName());
    txtTimeLeft->CountTo(SeasonLeague::Current().seasonEnds);
    // Either the server says so or the time has come by the local reckoning, which covers the gap
    // between the end of the countdown and the next load.
    const bool isProcessing =
        told.isProcessingDailyPrize || SeasonLeague::Current().nextPrize <= DateTimeHelper::GetTimeNow();
    txtProcessingDaily->GetObject().SetActive(isProcessing);
    txtTimeLeftDaily->GetObject().SetActive(!isProcessing);
    // Reached only while nextPrize still lies ahead, so the clock has something to count.
    if (!isProcessing) txtTimeLeftDaily->CountTo(SeasonLeague::Current().nextPrize);
    rows->Show(told.leaderboard.size(), [](Object& row, size_t i) {
        // Fetches the board anew for each row instead of capturing told, since a later load may
        // replace it; the check below covers a board that has become shorter.
        const auto& board = SeasonLeague::Current().Told()->leaderboard;
        if (i < board.size())
            row.Get<LeaderboardRowController>().SetData(LeaderboardRowController::RowType::League, board[i],
                                                        true);
    });
    const auto mine = std::ranges::find_if(told.leaderboard, &WSLeaderBoardItem::IsMe);
    // A player who is not on the board leaves the list where it is.
    if (mine != told.leaderboard.end()) rows->ScrollTo(static_cast<size_t>(mine - told.leaderboard.begin()));
}

void LeagueLeaderboardPanelController::ShowPause() {
    // Told() must not be null here; RefreshUI calls this only after checking it.
    const bool isProcessing = SeasonLeague::Current().Told()->isProcessingSeasonPrize;
    processingSeasonPrizes->SetActive(isProcessing);
    nextSeasonTimeLeftContainer->SetActive(!isProcessing);
    if (!isProcessing) txtTimeLeftNextSeason->CountTo(SeasonLeague::Current().nextSeasonBegins);
}

// ---- and off

Routine LeagueLeaderboardPanelController::Play() {
    // Takes the same energyCost that textCost shows on the page, so the two agree.
    co_await AskForRun({.stamina = GameInformation::Instance().endlessModeInfo.energyCost,
                        .ask = [] { return WebserviceHelper::StartGame(); },
                        .plan =
                            [] {
                                SeasonLeague::Current().KeepBoard();
                                return RunPlan::Of(GamePlayMode::Endless);
                            },
                        .makeRoom =
                            [this](const char* at) {
                                // Goes through looking as the prize buttons do, and so does
                                // nothing while one of those routines is still running.
                                if (!looking) looking = StartRoutine(Go(at));
                            }});
}

}  // namespace game
