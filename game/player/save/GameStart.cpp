/*
 * Fetches the lasting application object before reading the flag, so that waiting starts it.
 */
#include "game/player/save/GameStart.h"

#include "game/core/Lasting.h"

namespace game {

bool GameStart::IsDone() {
    LastingObjects::Get("application");
    return Current().isDone;
}

}  // namespace game
