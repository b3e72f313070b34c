#pragma once
// The corners of a jagged line between two places, drawn anew in each frame: what beams looked like before
// they had drawings. The last corner is the first one again.

#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Random.h"
#include "game/Game.h"

namespace game {

struct TestLightning {
    int numOfSegments = 2;
    float radius = 0.5f;

    std::vector<Vec2> Points(Vec2 start, Vec2 end, Random& chance) const;
};

}  // namespace game
