/*
 * Lists the daily prizes of one league, marks the player's rank and scrolls to it. Show writes the
 * rank and the league's name into a Destination, and GoTo reads them back, so both must use tab
 * and what alike. The league's crest and its daily prizes are looked up separately, and either may
 * be missing.
 */
#include "game/waiting/league/LeagueDailyPrizesController.h"

#include <algorithm>
#include <cstdlib>

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/waiting/league/LeagueDailyPrizesRowController.h"

namespace game {

DESCRIBE(LeagueDailyPrizesController) { AUTHORED(imgLeague, txtLeagueName, rows); }

Routine LeagueDailyPrizesController::Show(League currentLeague, int currentRank) {
    return Visit("waiting/league/daily-prizes",
                 {.tab = std::to_string(currentRank), .what = NameOf(currentLeague)});
}

void LeagueDailyPrizesController::GoTo(const Destination& to) {
    // A name that is not known falls back to the league of value 0.
    const League wanted = static_cast<League>(NamesOf(League{}).ValueOf(to.what).value_or(0));
    const LeagueInfo& info = LeagueInfo::Instance();
    const auto league = std::ranges::find(info.seasonPrizeInfo.prizes, wanted, &LeagueSeasonPrizeItem::id);
    const bool isKnown = league != info.seasonPrizeInfo.prizes.end();
    imgLeague->GetObject().SetActive(isKnown);
    if (isKnown) imgLeague->Show(league->icon);
    txtLeagueName->SetText(isKnown ? league->MyName() : "");

    const auto daily =
        std::ranges::find(info.dailyPrizeInfo.leagues, wanted, &LeagueDailyInfo::currentLeague);
    // Empties the list, so no rows of an earlier league remain.
    if (daily == info.dailyPrizeInfo.leagues.end()) return rows->Show(0, {});
    const auto& prizes = daily->prizes;
    const int rank = std::atoi(to.tab.c_str());
    // The filler keeps a reference to the catalogue's prizes, which must outlive the rows, and its
    // own copy of the rank.
    rows->Show(prizes.size(), [&prizes, rank](Object& row, size_t i) {
        row.Get<LeagueDailyPrizesRowController>().SetData(prizes[i], prizes[i].rank == rank);
    });
    const auto own = std::ranges::find(prizes, rank, &LeagueDailyPrizeitem::rank);
    // Rank 3 in a table starting at rank 1 without gaps scrolls to row 2; a rank without a row
    // does not scroll.
    if (own != prizes.end()) rows->ScrollTo(static_cast<size_t>(own - prizes.begin()));
}

}  // namespace game
