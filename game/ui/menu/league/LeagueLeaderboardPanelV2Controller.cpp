/*
 * Shows the stored board at once and brings in the new one when it has loaded. Loading and showing
 * run side by side: LoadLeaderboard raises a flag while it is under way, and ShowLoaded waits for
 * that flag before it changes the board. Opening, pulling down and the end of a week all go
 * through this pair, with showing holding the routine that moves the board. RefreshUi draws what
 * stands around it from the same stored league and the week's best score.
 */
#include "game/ui/menu/league/LeagueLeaderboardPanelV2Controller.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/LeagueResult.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/RewardChip.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/league/LeagueBoardView.h"
#include "game/ui/menu/league/LeagueHeading.h"
#include "game/ui/menu/league/LeagueSeasonPrizesV2Controller.h"
#include "game/ui/menu/league/SeasonResultV2Controller.h"
#include "game/ui/menu/profile/ViewPlayerInfoController.h"
#include "game/ui/widgets/ScrollRectDragToRefreshController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(LeagueLeaderboardPanelV2Controller) {
    AUTHORED(board, heading, rope, panelUpdateApp, panelSeasonInfo, panelLeagueEnd, myLoadingView,
             dragToRefreshController, txtTimeLeft, prizes, flags, play, buttonUpgrade, buttonInfo, textCost);
}

void LeagueLeaderboardPanelV2Controller::OnCreated() {
    board->onTapped = [](const WSLeaderBoardItem& player) { ViewPlayerInfoController::Show(player, true); };
    play->tapped.Add(this, [this] {
        // A second tap does nothing while the first is still being dealt with.
        if (!flying) flying = StartRoutine(Play());
    });
    buttonUpgrade->tapped.Add(this, [this] { OnUpgradeClicked(); });
    buttonInfo->tapped.Add(this, [this] { OnButtonInfoClicked(); });
    for (const auto& flag : flags) flag->tapped.Add(this, [this] { OnButtonInfoClicked(); });
    dragToRefreshController->onRefreshTriggered.Add(this, [this] {
        if (showing) return dragToRefreshController->FinishRefresh();  // it is as new as it gets
        showing = StartRoutine(RefreshLeaderboard());
    });
    txtTimeLeft->over.Add(this, [this] { StartRoutine(BeginNextWeek()); });
}

// ---- coming and going

void LeagueLeaderboardPanelV2Controller::OnEnabled() {
    textCost->SetText(std::to_string(GameInformation::Instance().endlessModeInfo.energyCost));
    // The old board has to be up before Open lets the player climb, since Climb starts from the
    // score and place that it shows.
    board->Show(OwnLeague().leaderboards);
    LoadLeaderboard();  // at once: a run that begins in a moment belongs to the week that it tells of
    RefreshUi();
    CalculateNotificationBadge();
    showing = StartRoutine(Open());
}

void LeagueLeaderboardPanelV2Controller::OnDisabled() { OwnLeague().isRankedUp = false; }

// The stored board is seen first, the player where they were; then they climb, and then the others come.
Routine LeagueLeaderboardPanelV2Controller::Open() {
    co_await NextFrame();
    board->ScrollToPlayer();  // now that it has its place on the screen
    co_await Seconds(0.5);
    // Waited for to its end, because ShowLoaded replaces the lines that the climb works on. The
    // loading goes on meanwhile.
    co_await board->Climb(DataManager::Instance().bestScoreInWeek2);
    co_await ShowLoaded();
}

Routine LeagueLeaderboardPanelV2Controller::RefreshLeaderboard() {
    LoadLeaderboard();
    co_await ShowLoaded();
}

Routine LeagueLeaderboardPanelV2Controller::BeginNextWeek() {
    Session::Current().didLoadSeasonPrize = false;
    myLoadingView->SetActive(true);
    co_await Seconds(1);
    // Whatever still moves the board may finish first; only then does this refresh take its place
    // in showing.
    co_await Until([this] { return !showing; });
    showing = StartRoutine(RefreshLeaderboard());
}

void LeagueLeaderboardPanelV2Controller::LoadLeaderboard() {
    // If a load is already on its way, the caller shares it: ShowLoaded waits for the same flag,
    // whoever raised it.
    if (std::exchange(isLoadingLeaderboard, true)) return;
    // The outcome isn't looked at. The flag falls either way, and ShowLoaded goes on with whatever
    // OwnLeague() holds then.
    CheckAndLoadLeaderboard().Then(this, [this](bool) { isLoadingLeaderboard = false; });
}

Routine LeagueLeaderboardPanelV2Controller::ShowLoaded() {
    co_await Until([this] { return !isLoadingLeaderboard; });
    dragToRefreshController->FinishRefresh();
    RefreshUi();
    // RefreshUi has just hidden the board in this case, so it isn't changed, and the result of the
    // league isn't taken either.
    if (OwnLeague().hasNewVersion) co_return;
    // Asked before Change fills the board. An empty one had no banner of the player to hold in
    // place, so the view must go and find them.
    const bool isFirst = board->IsEmpty();
    co_await board->Change(OwnLeague().leaderboards);
    if (isFirst) board->ScrollToPlayer(0.5f);
    if (const auto best = TakeResultOfLeague()) {
        co_await SeasonResultV2Controller::Show(*best);
        board->ScrollToPlayer(0.5f);
    }
}

// ---- what stands around the board

void LeagueLeaderboardPanelV2Controller::RefreshUi() {
    LeaderboardDataV2& league = OwnLeague();
    const int best = DataManager::Instance().bestScoreInWeek2;
    const bool isKnown = !league.leaderboards.empty();
    // Only an empty board shows the loading view, so pulling down leaves the old one in sight.
    // This also ends the view that BeginNextWeek turned on, once there is a board.
    myLoadingView->SetActive(!isKnown);
    panelUpdateApp->SetActive(league.hasNewVersion);
    board->GetObject().SetActive(!league.hasNewVersion);
    rope->SetActive(isKnown && !league.hasNewVersion);
    heading->Show(best);

    const bool isOver = league.leagueEndDate < DateTimeHelper::GetTimeNow();
    panelSeasonInfo->SetActive(!isOver);
    panelLeagueEnd->SetActive(isOver);
    // Counts only towards an end that still lies ahead; when it gets there, BeginNextWeek follows.
    if (!isOver) txtTimeLeft->CountTo(league.leagueEndDate);

    const SeasonV2PrizeItem* own = LeagueInfo::Instance().seasonV2PrizeInfos.Reached(best);
    if (!own) return;
    // Stores the league and compares it with the former one in a single step, so the save is
    // marked only when it really differs. OnButtonInfoClicked opens the prizes at this id.
    if (std::exchange(league.currentLeagueRank, own->id) != own->id) DataManager::MarkChanged();
    // Prizes are pushed to the right: with four flags and three rewards the first flag is hidden
    // and the others show rewards 0 to 2. With more rewards than flags nothing is unused, and
    // those past the last flag aren't shown. Each prize needs a flag at the same index.
    const size_t unused = prizes.size() - std::min(prizes.size(), own->rewards.size());  // on the left
    for (size_t i = 0; i < prizes.size(); ++i) {
        const StackableItemData* prize =
            i < unused || !own->rewards[i - unused].item ? nullptr : &*own->rewards[i - unused].item;
        flags[i]->GetObject().SetActive(prize != nullptr);
        if (prize) prizes[i]->Show(prize->infoId, prize->quantity);
    }
}

void LeagueLeaderboardPanelV2Controller::OnButtonInfoClicked() {
    if (!looking) looking = StartRoutine(LeagueSeasonPrizesV2Controller::Show(OwnLeague().currentLeagueRank));
}

// ---- what makes the player stronger

void LeagueLeaderboardPanelV2Controller::OnUpgradeClicked() {
    // Expects to live somewhere below a BattleController, as does makeRoom in Play.
    GetObject().FindAbove<BattleController>()->LeaveFor("Ships");
}

void LeagueLeaderboardPanelV2Controller::CalculateNotificationBadge() {
    auto* menu = MainMenuScreenController::Instance();
    // Without a main menu there is nobody to hold the badge.
    if (!menu) return;
    const auto isNew = [](const auto& one) { return one->isNew; };
    // Red tells of a new pet or piece of equipment; green of a ship that can be fed, missions that
    // wait or an egg that can hatch. Both may be set at once.
    const bool hasNew = std::ranges::any_of(OwnPets().listPetDetail, isNew) ||
                        std::ranges::any_of(Inventory().equipments, isNew);
    const auto ship = Ships().CurrentMountDetail();
    const bool canGrow = (ship && (ship->CanFeedToUpLevel() || ship->CanFeedToEvolve())) ||
                         Place::Waiting("Missions", {}).Count() > 0 || Nests().CanHatchEgg();
    menu->noticeBadges.Set(buttonUpgrade->GetObject(), {.red = hasNew, .green = canGrow}, false,
                           {.offset = {-14, -14}});
}

// ---- and off

Routine LeagueLeaderboardPanelV2Controller::Play() {
    co_await AskForRun({
        .stamina = GameInformation::Instance().endlessModeInfo.energyCost,
        .ask = [] { return WebserviceHelper::StartGame(); },
        .plan =
            [] {
                OwnLeague().isRankedUp = false;
                return RunPlan::Of(GamePlayMode::Endless);
            },
        .makeRoom = [this](const char* at) { GetObject().FindAbove<BattleController>()->LeaveFor(at); },
    });
}

}  // namespace game
