/*
 * Lists the leagues in the reverse of their catalogue order and scrolls to the player's. Show
 * passes the league on by name and GoTo looks that name up again; the position it finds decides
 * both which row is marked and where the list stands.
 */
#include "game/ui/menu/league/LeagueSeasonPrizesV2Controller.h"

#include <algorithm>

#include "engine/ui/RowList.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/ui/menu/league/LeaguePrizeRow.h"

namespace game {

DESCRIBE(LeagueSeasonPrizesV2Controller) { AUTHORED(rows); }

Routine LeagueSeasonPrizesV2Controller::Show(LeagueV2 currentLeague) {
    return Visit("ui/menu/league/prizes", {.what = NameOf(currentLeague)});
}

void LeagueSeasonPrizesV2Controller::GoTo(const Destination& to) {
    const auto& leagues = LeagueInfo::Instance().seasonV2PrizeInfos.prizes;
    // A name that matches no league gives the end, a position that no row has, so nothing is
    // marked or scrolled to.
    const auto own = std::ranges::find_if(
        leagues, [&to](const SeasonV2PrizeItem& league) { return NameOf(league.id) == to.what; });
    rows->Show(leagues.size(), [own = own - leagues.begin()](Object& row, size_t i) {
        const auto& all = LeagueInfo::Instance().seasonV2PrizeInfos.prizes;
        // Of 5 leagues, row 0 is league 4. If the player's is league 1, it stands in row 3, and
        // ScrollTo below gets (5 - 1) - 1 = 3 as well.
        const size_t place = all.size() - 1 - i;
        const SeasonV2PrizeItem& league = all[place];
        row.Get<LeaguePrizeRow>().SetData(league.MyName(), league.icon, league.minScore, league.rewards,
                                          static_cast<std::ptrdiff_t>(place) == own);
    });
    if (own != leagues.end()) rows->ScrollTo(static_cast<size_t>(leagues.end() - own) - 1);
}

}  // namespace game
