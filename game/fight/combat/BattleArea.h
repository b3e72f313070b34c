#pragma once
// What is seen of the battle, around the middle of the world. Bullets end when they have left it, and only
// what is in it is aimed at.

#include "engine/base/Math.h"
#include "game/Game.h"

namespace game {

Rect BattleArea();
// From anywhere in it, so far leads out of the widest view and of the tallest.
inline constexpr float beyondBattle = 26;

// The nearest place to that one which lies so far within its edges.
Vec2 NearestInBattle(Vec2 place, float within);

// A box that lies wholly outside; touching its edge is inside.
inline bool IsOutOfBattle(Vec2 centre, Vec2 size) {
    return !BattleArea().Overlaps(Rect::Around(centre, size));
}

}  // namespace game
