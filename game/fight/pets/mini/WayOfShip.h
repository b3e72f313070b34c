#pragma once
// The way that a ship has flown, for whoever trails behind it: they fly to the oldest point.

#include <utility>
#include <vector>

#include "game/Game.h"

namespace game {

class WayOfShip {
  public:
    void Begin(Vec2 at) {
        points.clear();
        last = at;
    }
    // The ship is there now. No more than so many points are kept, which are so many units apart.
    void Fly(Vec2 to, int most, float apart) {
        if ((to - last).LengthSquared() < apart * apart) return;
        points.push_back(std::exchange(last, to));
        if (static_cast<int>(points.size()) > most) points.erase(points.begin());
    }
    bool IsEmpty() const { return points.empty(); }  // it hasn't moved yet
    Vec2 Oldest() const { return points.front(); }

  private:
    std::vector<Vec2> points;  // oldest first
    Vec2 last;
};

}  // namespace game
