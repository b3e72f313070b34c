#pragma once
// What a desktop does not have, for the scenes in which somebody wants to see what comes of it.

#include "game/Game.h"

namespace game {

void PretendVideos();  // each is watched to its end

}  // namespace game
