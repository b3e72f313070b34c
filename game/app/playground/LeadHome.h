#pragma once
// For scenes that show something of the menu. `begin` starts before home is there, so that it can change the
// save first; what only home can show, it does after `co_await AtHome()`.
//
//     SCENE(shiphunts) { LeadHome(scene, Visit); }

#include "engine/scene/Routine.h"
#include "engine/scene/Scenes.h"
#include "game/Game.h"

namespace game {

enum class GamePlayMode;

void LeadHome(Object& scene, Routine (*begin)());
Routine AtHome();
void ComeBackFrom(GamePlayMode mode);  // as if the player had just flown there, and wanted to go on

}  // namespace game
