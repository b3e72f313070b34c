#pragma once
// What somebody who plays sees of a fight: what hurts, what can be shot, what can be collected, and where all
// that is going. New things are noticed a little later than they appear, and some are overlooked.

#include <cstdint>
#include <deque>
#include <vector>

#include "engine/base/Math.h"
#include "game/Game.h"

namespace game {

struct Sight {
    uint32_t id;  // the same in the next look
    Rect area;
    Vec2 velocity;        // units a second
    bool isMark = false;  // nobody is there yet: it shows where somebody is about to strike

    Rect After(float seconds) const { return {area.min + velocity * seconds, area.max + velocity * seconds}; }
};

class Lookout {
  public:
    std::vector<Sight> threats, items, targets;

    Lookout(float secondsToReact, float shareOverlooked)
        : reaction(secondsToReact), overlooked(shareOverlooked) {}
    // From now on the lists tell what was there a moment ago, moved on to now.
    void Look();

  private:
    struct View {
        double time = 0;
        std::vector<Sight> threats, items, targets;
    };
    void SeeColliders(View& view) const;
    void SeeLine(View& view, uint32_t id, Vec2 from, Vec2 to, bool isMark) const;
    void SeeParticles(View& view) const;
    bool Overlooks(uint32_t id) const;

    std::deque<View> views;  // latest last
    float reaction, overlooked;
};

}  // namespace game
