#pragma once
// Whoever touches the screen in the player's place: a script, or a pilot that plays by itself. It goes
// through the input module as real fingers do, once in each frame, before the game hears of them.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

class Input;

class Hand {
  public:
    struct Moment {
        double now;   // seconds of real time
        Vec2 screen;  // in pixels
        Rect shown;   // the part of it that the 768 x 1365 design pixels fill
    };
    virtual ~Hand() = default;
    virtual void Play(Input& input, const Moment& moment) = 0;
};

// One that can be asked for by name, as with --finger. Made before main() starts.
struct NamedHand {
    NamedHand(const char* name, std::function<std::unique_ptr<Hand>()> make);
    static std::unique_ptr<Hand> Make(const std::string& name);  // null for an unknown one
    static std::vector<std::string> Names();
};

}  // namespace engine
