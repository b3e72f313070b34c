#pragma once
// Whether this version of the game may still be played, as a service says. Ends once it may: until then there
// is a question that leads on, or out of the game.
//
//     co_await PassVersionCheck([] { return WebserviceHelper::CheckVersionOnline("android"); });

#include <functional>

#include "game/player/net/replies/WSError.h"

namespace game {

struct WSCheckVersionResponse;

Routine PassVersionCheck(std::function<Request<WSReply<WSCheckVersionResponse>>()> ask);

}  // namespace game
