#pragma once
// Builds the board of the week's league, which its page shows and endless runs fly past: some players above
// the player, some below. They are real as far as the service tells of any; those of the last board and
// made-up ones fill the rest, so that it stands without the internet as well.
//
//     co_await CheckAndLoadLeaderboard();
//     Show(OwnLeague().leaderboards);

#include <memory>

#include "engine/base/Request.h"
#include "game/Game.h"

namespace game {

struct WSLeaderBoardItem;

// True once the board in the save is up to date, whether the service answered or not. Whoever closes the page
// meanwhile is not told, and has it the next time.
Request<bool> CheckAndLoadLeaderboard();

// Ends a league of the device's own whose week is over. The service ends its leagues itself, and tells.
void EndLeagueOfDevice();

// The player as others see them: the ship and the pets that fly first, with the week's best score.
std::shared_ptr<WSLeaderBoardItem> GenerateLeaderboardItemOfCurrentUser();

}  // namespace game
