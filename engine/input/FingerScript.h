#pragma once
// What a finger does, written down, so that a run can be repeated and tests can play. A line each:
//
//     # seconds  finger  what       where
//     0.5        0       down       50% 20%     fractions of the screen, from its lower left
//     1.5        0       move       384 900     design pixels of the 768 x 1365 that every screen shows
//     1.5        0       up
//     2          0       tap        60 1300
//     3          back
//     4          type    Hello
//     5          play    good                   that one plays by itself until the next line
//
// Between two of its lines a finger moves evenly. Times count game frames, not the clock.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/Hand.h"

namespace engine {

class FingerScript final : public Hand {
  public:
    explicit FingerScript(std::string_view text);  // throws std::runtime_error, which names the line

    void Play(Input& input, const Moment& moment) override;  // does all that is due
    bool IsOver() const { return next == steps.size(); }

  private:
    enum class What { Down, Move, Up, Back, Type, Play };
    struct Coordinate {
        float value = 0;
        bool isFraction = false;
    };
    struct Step {
        double time = 0;
        What what = What::Back;
        int finger = 0;
        Coordinate x, y;
        std::string text;
    };
    static bool IsOfFinger(const Step& step) { return step.what < What::Back; }
    std::vector<Step> steps;  // by time
    size_t next = 0;
    struct Held {
        int finger;
        Vec2 place;
        double since;
    };
    std::vector<Held> held;
    std::unique_ptr<Hand> playing;
};

}  // namespace engine
