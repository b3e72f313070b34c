#pragma once
// The last scene of a run that was won: the ship leaves the sky that it has cleared, and the player is
// praised. Over when the ship is gone: by then nothing more can be won, while the praise goes on.

#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

class GamePlayManager;

namespace VictoryScene {

Routine Play(GamePlayManager* run);

}  // namespace VictoryScene

}  // namespace game
