/*
 * Turns the rows of a board into a ranked list, then notes how far players have moved since an
 * older list; the second step reads the ranks that the first one sets, so it has to come after it.
 */
#include "game/player/net/replies/LeagueReplies.h"

#include <algorithm>
#include <limits>
#include <map>

namespace game {

void WSBaseLeaderboardResponse::PreprocessData() {
    if (leaderboard.empty()) return;
    for (WSLeaderBoardItem& player : leaderboard) player.UnderstandTimes();
    // Of two equal scores the one with the earlier updatedAtTime comes first, so the times are
    // worked out before sorting.
    std::ranges::sort(leaderboard, [](const WSLeaderBoardItem& a, const WSLeaderBoardItem& b) {
        return a.score != b.score ? a.score > b.score : a.updatedAtTime < b.updatedAtTime;
    });
    if (std::ranges::none_of(leaderboard, &WSLeaderBoardItem::IsMe)) {
        const PlayerData& player = Player();
        WSLeaderBoardItem& me = leaderboard.emplace_back();
        me.name = player.name;
        me.avatar = player.avatarUrl;
        me.playerId = player.UserId();
        me.level = 1;
    }
    int rank = 0;
    for (WSLeaderBoardItem& player : leaderboard) player.rank = ++rank;
}

void WSBaseLeaderboardResponse::GenerateRankChanged(const std::vector<WSLeaderBoardItem>& oldTop100) {
    constexpr int unranked = std::numeric_limits<int>::max();
    std::map<std::string, int> before;
    // If an id occurs twice, emplace keeps the first rank.
    for (const WSLeaderBoardItem& player : oldTop100) before.emplace(player.playerId, player.rank);
    for (WSLeaderBoardItem& player : leaderboard) {
        const auto old = before.find(player.playerId);
        if (old == before.end() || old->second == unranked || player.rank == unranked) continue;
        if (old->second == player.rank) continue;
        player.isRankChanged = true;
        // Above zero is a fall: from 3 to 5 gives 2, from 5 to 3 gives -2.
        player.rankChangedValue = player.rank - old->second;
    }
}

}  // namespace game
