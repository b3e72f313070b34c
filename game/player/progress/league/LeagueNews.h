#pragma once
// How a day and a season of the league ended, and for how many days the player was away: what they were not
// told yet. The prizes are theirs already; see LeagueRewards. It lies in the save, so that it is told after a
// restart as well.

#include <optional>

#include "game/player/net/replies/LeagueReplies.h"

namespace game {

struct LeagueNews {
    std::optional<WSDailyMatchResult> day;
    std::optional<WSSeasonResult> season;
    int inactiveDays = 0;
    FIELDS(LeagueNews, day, season, inactiveDays)

    bool IsEmpty() const { return !day && !season && inactiveDays < 1; }
};

}  // namespace game
