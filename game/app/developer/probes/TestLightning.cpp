#include "game/app/developer/probes/TestLightning.h"

#include <algorithm>

namespace game {

std::vector<Vec2> TestLightning::Points(Vec2 start, Vec2 end, Random& chance) const {
    const int last = std::max(numOfSegments, 2) - 1;
    const float range = Distance(start, end);
    const Vec2 along = range > 0.00001f ? (end - start) / range : Vec2();
    const Vec2 across{along.y, -along.x};
    std::vector<Vec2> points{start};
    for (int i = 1; i < last; ++i)
        points.push_back(start + along * (range / static_cast<float>(last) * static_cast<float>(i)) +
                         across * chance.Between(-radius, radius));
    points.push_back(end);
    points.push_back(start);
    return points;
}

}  // namespace game
