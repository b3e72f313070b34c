#pragma once
// Leads fingers to what they touch. Each finger belongs to the elements under it from the moment it goes down
// until it is lifted; past a small distance it becomes a drag, and whoever was pressed is released without a
// tap.

#include <functional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/ui/Touchable.h"

namespace engine {

class Box;

class Touches {
  public:
    static constexpr float dragDistance = 12;     // design pixels
    static constexpr double longPressTime = 0.5;  // seconds

    // Answers whether an element took it; the game may have the others.
    bool Press(int finger, Vec2 place, float pressure = 0);
    void Move(int finger, Vec2 place, float pressure = 0);
    void Release(int finger, Vec2 place);
    void Cancel();  // the player left the game: everything is let go, nothing is tapped

    Event<const Touchable&> pressed;  // a finger went down on it

    void Tick(double realSeconds);  // long presses
    bool Holds(int finger) const;   // until what it went down on is gone

    // The uppermost element at a place of the world, null for none. Set by the interface.
    std::function<Object*(Vec2)> under;
    float pixel = 1;  // a design pixel in units of the world

  private:
    struct Held {
        Touch touch;
        Ref<Object> touched;
        Ref<Touchable> pressed, dragged;
        bool dragging = false, longPressed = false;
    };
    Held* Find(int finger);
    static void Let(Held& held, bool tapped);
    std::vector<Held> fingers;
};

}  // namespace engine
