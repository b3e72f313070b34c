#pragma once
// Who is on the boards of a score event, what their places win, whether its keys come back for diamonds and
// whether a run may begin. No service offers any of it so far: the device answers for its own events, and of
// others says that nobody was reached. Who brings another source sets these calls.
//
//     const auto board = co_await EventBoards::Current().loadBoard(*event, EventBoards::Board::OfEvent);

#include <algorithm>
#include <functional>
#include <limits>
#include <optional>

#include "engine/scene/World.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/net/replies/RunReplies.h"

namespace game {

struct DungeonEventData;

// Where the player stands on a board. Who isn't on any stands behind everybody.
struct EventStanding {
    static constexpr int unranked = std::numeric_limits<int>::max();

    int rank = 999'999, players = 0, score = 0;
    float Percent() const {
        return players ? static_cast<float>(rank) * 100 / static_cast<float>(players) : 999;
    }
    float Share() const { return players ? static_cast<float>(rank) / static_cast<float>(players) : 999; }
};

// The first prize whose conditions the player meets; -1 for none. `share` is the player's place in the
// measure of the prizes: Percent of an event, Share of a day.
template <class Prize>
int FindPrize(const std::vector<Prize>& prizes, const EventStanding& player, float share) {
    const auto won = std::ranges::find_if(prizes, [&](const Prize& prize) {
        return player.score >= prize.minimumScore &&
               (prize.absoluteRank < 1 || player.rank <= prize.absoluteRank) &&
               (prize.percentageRank <= 0 || share <= prize.percentageRank);
    });
    return won == prizes.end() ? -1 : static_cast<int>(won - prizes.begin());
}

class EventBoards : public Module {
  public:
    explicit EventBoards(World&);
    static EventBoards& Current() { return World::Current().Get<EventBoards>(); }

    enum class Board { OfEvent, OfAllDays };  // the second one: the hundred best of a tour that counts daily
    MEMBER_ENUM_NAMES(Board, OfEvent, OfAllDays)

    template <class Record>
    using Ask = std::function<Request<WSReply<Record>>(const DungeonEventData&)>;
    std::function<Request<WSReply<WSEventLeaderboardResponse>>(const DungeonEventData&, Board)> loadBoard;
    Ask<WSDungeonEventPrizeResponse> loadPrizes;
    Ask<WSBaseDataResponse> restoreKeys;
    Ask<WSStartGameResponse> startGame;

    // The board that was loaded last stays for who comes back to the same event.
    struct Kept {
        std::string eventId;
        WSEventLeaderboardResponse board;
    };
    std::optional<Kept> kept;
    // The player goes off to change it: it is what the next one will be compared with.
    void SetAside();

    // Ranks a board as it came, and marks who has climbed or fallen since the last one that was remembered.
    static void Prepare(WSEventLeaderboardResponse& board, const std::string& eventId, Board which);
    static void Remember(const WSEventLeaderboardResponse& board, const std::string& eventId, Board which);
    static void Forget(const std::string& eventId);  // both boards of an event that is over
    // Whom a run flies past: those whom the player saw last on the board of its event, or of the league.
    static std::vector<std::shared_ptr<WSLeaderBoardItem>> Seen(const std::string& eventId);
    static EventStanding StandingOn(const WSEventLeaderboardResponse& board);
};

}  // namespace game
