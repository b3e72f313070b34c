/*
 * Answers the calls about score events from ScoreEvents, and keeps in OwnLeague() the boards that
 * were last remembered. A fresh board goes through Prepare first, which compares it with the
 * remembered one. Only then may Remember or SetAside replace that one, or the board would be
 * compared with itself and no change of rank would show.
 */
#include "game/player/net/EventBoards.h"

#include <algorithm>

#include "game/player/net/PlainLine.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/player/progress/league/LeaderboardDataV2.h"

namespace game {

EventBoards::EventBoards(World&)
    : loadBoard(&ScoreEvents::BoardOf),
      loadPrizes(&ScoreEvents::PrizesOf),
      restoreKeys([](const DungeonEventData& event) {
          return ScoreEvents::PrizesOf(event) ? WSReply(WSBaseDataResponse()) : WSReply<>();
      }),
      startGame(&ScoreEvents::StartGame) {}

// ---- boards, and those before them

static std::string KeyOf(const std::string& eventId, EventBoards::Board which) {
    // Both boards share one dictionary: "abc" is the key of the event's own, "abctop" that of all
    // days.
    return which == EventBoards::Board::OfAllDays ? eventId + "top" : eventId;
}

void EventBoards::Prepare(WSEventLeaderboardResponse& board, const std::string& eventId, Board which) {
    constexpr size_t mostPlayers = 1000, longestName = 30;
    // Rows without an id go before the cut, so that they take none of the 1000 places, and both
    // steps come before the ranking.
    std::erase_if(board.leaderboard, [](const WSLeaderBoardItem& player) { return player.playerId.empty(); });
    if (board.leaderboard.size() > mostPlayers) board.leaderboard.resize(mostPlayers);
    for (WSLeaderBoardItem& player : board.leaderboard) player.name = PlainLine(player.name, longestName);
    board.PreprocessData();
    // Here the player's rank 100 still counts and 101 becomes unranked; the rows of others keep
    // theirs.
    if (which == Board::OfAllDays)
        for (WSLeaderBoardItem& player : board.leaderboard)
            if (player.IsMe() && player.rank > 100) player.rank = EventStanding::unranked;
    if (const auto last = OwnLeague().leaderboardDic.find(KeyOf(eventId, which));
        last != OwnLeague().leaderboardDic.end())
        board.GenerateRankChanged(last->second);
}

void EventBoards::Remember(const WSEventLeaderboardResponse& board, const std::string& eventId, Board which) {
    OwnLeague().leaderboardDic[KeyOf(eventId, which)] = board.leaderboard;
}

void EventBoards::SetAside() {
    if (kept) Remember(kept->board, kept->eventId, Board::OfEvent);
    kept.reset();
}

void EventBoards::Forget(const std::string& eventId) {
    OwnLeague().leaderboardDic.erase(KeyOf(eventId, Board::OfEvent));
    OwnLeague().leaderboardDic.erase(KeyOf(eventId, Board::OfAllDays));
}

// The bare id finds the event's own board. Its players are handed out as copies, while those of
// the league are the very objects that OwnLeague() holds.
std::vector<std::shared_ptr<WSLeaderBoardItem>> EventBoards::Seen(const std::string& eventId) {
    if (eventId.empty()) return OwnLeague().leaderboards;
    std::vector<std::shared_ptr<WSLeaderBoardItem>> players;
    if (const auto last = OwnLeague().leaderboardDic.find(eventId); last != OwnLeague().leaderboardDic.end())
        for (const WSLeaderBoardItem& player : last->second)
            players.push_back(std::make_shared<WSLeaderBoardItem>(player));
    return players;
}

EventStanding EventBoards::StandingOn(const WSEventLeaderboardResponse& board) {
    const auto me = std::ranges::find_if(board.leaderboard, &WSLeaderBoardItem::IsMe);
    // Whoever isn't on the board gets rank 999,999 of 0 players, for which Percent gives 999.
    if (me == board.leaderboard.end()) return {};
    return {.rank = me->rank, .players = static_cast<int>(board.leaderboard.size()), .score = me->score};
}

}  // namespace game
