#pragma once
// How things bounce off the edges of what they fly in.

#include <algorithm>

#include "engine/base/Math.h"
#include "game/Game.h"

namespace game {

// Its way from there: turned back by an edge that it has passed, one edge at a time. Who is outside already
// and on the way in flies on.
inline Vec2 Bounced(Vec2 way, Vec2 at, const Rect& within) {
    const Vec2 out =
        at - Vec2(std::clamp(at.x, within.min.x, within.max.x), std::clamp(at.y, within.min.y, within.max.y));
    if (out.x * way.x > 0) return {-way.x, way.y};
    if (out.y * way.y > 0) return {way.x, -way.y};
    return way;
}

}  // namespace game
