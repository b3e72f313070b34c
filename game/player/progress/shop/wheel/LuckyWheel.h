#pragma once
// Turns the lucky wheel, and lays out a new one. The prize is the player's before the wheel begins to turn;
// who is refused hears why, and nothing has changed.
//
//     const auto spin = co_await LuckyWheel::Spin(LuckyWheel::Turn::Diamonds);
//     if (spin.status == LuckyWheel::Status::Successful) co_await TurnTo(spin.place);

#include <vector>

#include "engine/base/Request.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/net/replies/WSError.h"
#include "game/player/progress/rewards/Chances.h"

namespace game::LuckyWheel {

enum class Status { Unknown, Successful, ErrorFromServer, OutOfSpins, NotEnoughDiamond, NoneToday };

// For diamonds, unless there is a free one left today; for a video, which was watched before; or as one of
// those that cost nothing at all and don't use up the wheel.
enum class Turn { Diamonds, Video, FreeDaily };

struct Spun {
    Status status{};
    int place = 0;                        // where it stops
    std::vector<WSRewardData> rewards{};  // a chest is open
    WSError error{};
};
Request<Spun> Spin(Turn turn);
// Who bought that there are no videos is spared some of these a day, too.
std::vector<ChanceOf> Chances();  // of the next turn
bool NeedsVideo();

struct Refreshed {
    Status status{};
    WSError error{};
};
bool CanRefresh();             // today, whatever the player has to pay with
Request<Refreshed> Refresh();  // for diamonds, so often a day, when it is not time for a free one

}  // namespace game::LuckyWheel
