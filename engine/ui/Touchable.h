#pragma once
// What answers to fingers: buttons, sliders, scroll views, and whatever the game wants touched. An element
// gets the touches on itself and on all in it that does not take them; so a list scrolls although the finger
// went down on a button in it, which then is not tapped.

#include "engine/scene/Component.h"

namespace engine {

struct Touch {
    int finger = 0;
    Vec2 place;          // in the world
    Vec2 moved;          // since the last call
    Vec2 start;          // where it went down
    double since = 0;    // seconds of real time since then
    float pressure = 0;  // 0 to 1 where the screen tells it, else 0
};

class Touchable : public Component {
    COMPONENT(Touchable, Component)

  public:
    enum Takes : uint8_t { Presses = 1, Taps = 2, LongPresses = 4, Drags = 8 };
    virtual uint8_t TakesTouches() const { return Presses | Taps; }

    virtual void OnPress(const Touch&) {}
    virtual void OnRelease(const Touch&) {}    // follows every press: lifted, or taken over by a drag
    virtual void OnTap(const Touch&) {}        // lifted on the element, and nobody dragged
    virtual void OnLongPress(const Touch&) {}  // held still; no tap and no drag follows
    virtual void OnDragStart(const Touch&) {}
    virtual void OnDrag(const Touch&) {}
    virtual void OnDragEnd(const Touch&) {}

    // Whether it may be used now; see Group. Touches are told all the same.
    bool IsUsable() const;

    bool usable = true;
    Vec2 margin;  // how much larger than its box the touched area is, on each side, in design pixels
};

}  // namespace engine
