#pragma once
// Says what went wrong with the service, and asks whether to try once more. True: the player does.

#include "engine/base/Request.h"
#include "game/Game.h"

namespace game {

struct WSError;

Request<bool> AskToTryAgain(const WSError& error);

}  // namespace game
