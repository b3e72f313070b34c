#pragma once
// What only a service can tell of a score event: who is on its boards, what their places win, whether its
// keys come back for diamonds and whether a run may begin. No service offers any of it so far, so each
// question is answered at once, that nobody was reached. Who brings a source sets these calls.
//
//     const auto board = co_await EventBoards::Current().loadBoard(*event, EventBoards::Board::OfEvent);

#include <functional>
#include <limits>
#include <optional>

#include "engine/scene/World.h"
#include "game/net/replies/LeagueReplies.h"
#include "game/net/replies/RunReplies.h"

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
    static EventStanding StandingOn(const WSEventLeaderboardResponse& board);
};

}  // namespace game
