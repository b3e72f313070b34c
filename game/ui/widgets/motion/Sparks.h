#pragma once
// What was just won flies into the place that counts it: experience into the level, points into the season.
// Sparks burst out of where it was shown, hesitate, and rush in; the place swells a little with each.
//
//     co_await FlySparks("ui/menu/experience", button->Position(), level->GetObject());

#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

// From a place in the world, all on the canvas of where they fly to. Ends when the last one is there.
Routine FlySparks(TemplateRef spark, Vec2 from, Ref<Object> to, int count = 7);

}  // namespace game
