/*
 * Checks the prize lists of both kinds of league by one template, and finds the league that a
 * score has reached. Reached relies on the rising minimums that Check asks for: it stops at the
 * first league that is still too high and steps back by one.
 */
#include "game/catalogue/progress/LeagueInfo.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace game {

// Each league of the table once, the lowest first, each harder to reach than the last and worth something.
template <class Prize>
static void Check(const std::vector<Prize>& prizes, int Prize::* minimum) {
    for (size_t i = 0; i < prizes.size(); ++i) {
        const bool isNext = static_cast<size_t>(prizes[i].id) == i;
        // The lowest league has to start at exactly 0, so that a score of 0 already has a league.
        const bool isHarder = i == 0 ? prizes[i].*minimum == 0 : prizes[i].*minimum > prizes[i - 1].*minimum;
        if (!isNext || !isHarder || prizes[i].rewards.empty() || !prizes[i].icon)
            LogError("assets/tables/progress/leagues.json: league " + std::to_string(i) +
                     " is out of order, or lacks its rewards or icon");
    }
}

static const TablesAt<LeagueInfo> table("progress/leagues", [](const LeagueInfo& info) {
    Check(info.seasonPrizeInfo.prizes, &LeagueSeasonPrizeItem::minTrophy);
    Check(info.seasonV2PrizeInfos.prizes, &SeasonV2PrizeItem::minScore);
});
const LeagueInfo& LeagueInfo::Instance() { return Table<LeagueInfo>("progress/leagues"); }

const SeasonV2PrizeItem* SeasonV2PrizeInfos::Reached(int score) const {
    // With minimums 0, 100 and 250, a score of 180 stops at 250 and gives the league of 100. From
    // 250 on nothing is above, and the step back from the end gives the last one.
    const auto above =
        std::ranges::find_if(prizes, [score](const SeasonV2PrizeItem& one) { return one.minScore > score; });
    return above == prizes.begin() ? nullptr : &*std::prev(above);
}

}  // namespace game
