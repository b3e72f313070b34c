#pragma once
// The score events of a player whom no service tells of any: one each week by turns, with made-up players on
// its board, and prizes that come by letter. What the player does in one stays with it in the save, whatever
// becomes of the clock: an event that comes again pays nothing a second time. Designers write them in
// assets/tables/progress/scoreEvents.json.

#include <memory>
#include <optional>
#include <vector>

#include "game/player/net/EventBoards.h"
#include "game/player/net/replies/RunReplies.h"

namespace game {

struct WSEventResult;

namespace ScoreEvents {

// That of the present week, which may be still to come. Those before have left their place; see TakeResult.
std::vector<std::shared_ptr<DungeonEventData>> OfTheWeek(
    const std::vector<std::shared_ptr<DungeonEventData>>& before);
// All of them at once, from now on; for who wants to see them.
std::vector<std::shared_ptr<DungeonEventData>> AllFromNowOn();

// ---- what a service would answer about them; no board and no prizes for events of others
WSReply<WSEventLeaderboardResponse> BoardOf(const DungeonEventData& event, EventBoards::Board which);
WSReply<WSDungeonEventPrizeResponse> PrizesOf(const DungeonEventData& event);
WSReply<WSStartGameResponse> StartGame(const DungeonEventData& event);

// A flight that counts. Where each day has prizes of its own, those of the day before come by letter first.
void Count(DungeonEventData& event, int score);
void KeepUnfinished(int score);  // of the event that is flown; it counts when nobody finishes that flight
// How one has ended that the player flew in, once. What it won is on its way.
std::optional<WSEventResult> TakeResult();

}  // namespace ScoreEvents

}  // namespace game
