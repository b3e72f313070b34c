#pragma once
// Somebody hops from one place of a screen to another: from the hills to the ship, from the blanket into a
// bubble, and out of it.
//
//     co_await HopOver(place->Portrait(), place->Middle(), seat->Position(), GetObject());

#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace engine {
struct Picture;
}

namespace game {

// From and to places in the world, on the canvas of that object; `size` is how large it is at first.
Routine HopOver(const Picture* who, Vec2 from, Vec2 to, const Object& on, float seconds = 0.32f,
                float size = 1);

}  // namespace game
