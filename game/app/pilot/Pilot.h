#pragma once
// Plays the game in the player's place: taps what leads into a run, dodges, lines up with targets, collects
// what falls, and fires the special skill when it gets narrow. It has nothing but a finger, so that whatever
// it reaches, a player can reach. Its skill is asked for: --finger clumsy, average, good or perfect.

#include <span>

#include "engine/input/Hand.h"
#include "engine/input/Input.h"
#include "game/app/pilot/Chart.h"

namespace engine {
class Button;
}

namespace game {

class IMountController;

class Pilot final : public Hand {
  public:
    struct Skill {
        const char* name;
        float reaction;    // seconds
        float overlooked;  // share of what comes
        float wobble;      // units that it is off its mark
        int reach;         // cells of the chart in each of its moments
        int foresight;     // moments
        float fear;        // danger at which it fires the special skill: 1 when it is about to be hit
        float patience;    // seconds of a boss's fight until it fires it in any case
    };
    static std::span<const Skill> Skills();

    explicit Pilot(const Skill& s)
        : skill(s), lookout(s.reaction, s.overlooked), chart(s.foresight, s.reach) {}
    void Play(Input& input, const Moment& moment) override;

  private:
    void Fly(Input& input, const IMountController& ship, const Moment& moment);
    void Steer(Input& input, Vec2 way, Vec2 ship, const Moment& moment);
    void FireSkill(Input& input);
    void TapWhatLeadsOn(Input& input);
    void Tap(Input& input, Vec2 place);

    const Skill skill;
    Lookout lookout;
    Chart chart;
    Random chance;
    Vec2 aim;  // where the ship is to be
    int untilLook = 0;
    double now = 0, nextTap = 0, liftAt = 0, lastCalm = 0;
    bool isTapping = false, isSteering = false;
    Ref<const Button> lastTapped;
    Vec2 finger, tapPlace;  // of the one that steers, and of the one that taps
};

}  // namespace game
