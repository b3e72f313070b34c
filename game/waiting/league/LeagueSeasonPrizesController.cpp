/*
 * Fills a screen with the leagues of the current season and the player's place among them. The
 * trophy count travels as text in the destination: Show writes it and GoTo parses it back.
 * ShowProgress then draws the bar between two neighbouring leagues and returns the player's own,
 * which the list marks and scrolls to.
 */
#include "game/waiting/league/LeagueSeasonPrizesController.h"

#include <algorithm>
#include <cstdlib>

#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/league/SeasonLeague.h"
#include "game/ui/menu/league/LeaguePrizeRow.h"
#include "game/ui/widgets/bars/ProgressBarController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/waiting/league/LeagueIconController.h"

namespace game {

DESCRIBE(LeagueSeasonPrizesController) {
    AUTHORED(txtName, txtTimeLeft, currentLeague, nextLeague, fakeProgressLeft, fakeProgressRight,
             leagueProgress, rows);
}

void LeagueSeasonPrizesController::OnCreated() {
    txtTimeLeft->over.Add(this, [this] { txtTimeLeft->GetObject().SetActive(false); });
}

Routine LeagueSeasonPrizesController::Show(int trophy) {
    return Visit("waiting/league/season-prizes", {.what = std::to_string(trophy)});
}

void LeagueSeasonPrizesController::GoTo(const Destination& to) {
    const SeasonLeague& season = SeasonLeague::Current();
    txtName->SetText(season.SeasonName());
    // OnCreated hides the clock when it runs out, so a later visit has to switch it on again if
    // the season still lasts.
    txtTimeLeft->GetObject().SetActive(season.seasonEnds > DateTimeHelper::GetTimeNow());
    txtTimeLeft->CountTo(season.seasonEnds);
    // Must come before the rows are built, since each of them compares its league with this one.
    const League own = ShowProgress(std::atoi(to.what.c_str()));
    const auto& leagues = season.Prizes();
    rows->Show(leagues.size(), [own](Object& row, size_t i) {
        const LeagueSeasonPrizeItem& league = SeasonLeague::Current().Prizes()[i];
        row.Get<LeaguePrizeRow>().SetData(league.MyName(), league.icon, league.minTrophy, league.rewards,
                                          league.id == own);
    });
    const auto found = std::ranges::find(leagues, own, &LeagueSeasonPrizeItem::id);
    // When no row has that id the list is not scrolled.
    if (found != leagues.end()) rows->ScrollTo(static_cast<size_t>(found - leagues.begin()));
}

// Between the player's league and the next; above the last one there is none, so the last two are seen then.
League LeagueSeasonPrizesController::ShowProgress(int trophy) {
    const auto& leagues = SeasonLeague::Current().Prizes();
    const LeagueSeasonPrizeItem* reached = SeasonLeague::Current().Reached(trophy);
    // The bar needs two ends. With a single league, own - isTop below would wrap around under
    // zero.
    if (leagues.size() < 2) return League::None;
    // Too few trophies for any league counts as standing in the first.
    const size_t own = reached ? static_cast<size_t>(reached - leagues.data()) : 0;
    const bool isTop = own + 1 == leagues.size();
    // isTop counts as 1 here. Of five leagues, own 2 gives the pair 2 and 3, while own 4, the
    // last, gives 3 and 4.
    const LeagueSeasonPrizeItem &from = leagues[own - isTop], &to = leagues[own - isTop + 1];
    currentLeague->SetData(from.MyName(), from.icon, from.minTrophy);
    nextLeague->SetData(to.MyName(), to.icon, to.minTrophy);
    nextLeague->SetEnabled(isTop);
    leagueProgress->Init(static_cast<float>(from.minTrophy), static_cast<float>(to.minTrophy));
    leagueProgress->UpdateValue(static_cast<float>(trophy));
    leagueProgress->ShowTextProgress();
    fakeProgressLeft->SetActive(own > 0);
    fakeProgressRight->SetActive(!isTop);
    return leagues[own].id;
}

}  // namespace game
