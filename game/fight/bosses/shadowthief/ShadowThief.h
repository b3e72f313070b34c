#pragma once
// The third boss: a raccoon who wears the crowns of three kings, and keeps the shadows that he has stolen in
// the lining of his cloak. He lets them out, or leaves one behind at each of his leaps while all of them
// throw leaves with him. Then he uses them up: they drop on the ship, take aim at it one by one, rain down,
// or are torn in two and hunt it.

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class IGunOfBossController;
class StolenShadow;

struct ShadowsCommand {
    Range count{6, 9};                    // at the beginning and at the end
    Range aside{0.25f, 3}, height{1, 5};  // where they hover
    float glideDuration = 0.2f, delay = 0.1f;
    float acceleration = 8;  // of their dives
    FIELDS(ShadowsCommand, count, aside, height, glideDuration, delay, acceleration)
};
struct LeapCommand {
    Range aside{0.25f, 2.5f}, height{1.5f, 4.5f};
    float duration = 0.3f, delay = 1;  // after each
    int leaves = 5;                    // that each of them throws
    float apart = 30;                  // degrees
    FIELDS(LeapCommand, aside, height, duration, delay, leaves, apart)
};
struct DropCommand {
    float positionY = 3;
    float below = 0;  // him, where they gather
    float duration = 0.1f, delay = 1;
    FIELDS(DropCommand, positionY, below, duration, delay)
};

class ShadowThief : public IBossController {
    COMPONENT(ShadowThief, IBossController)
  public:
    ShadowThief();
    ~ShadowThief() override;

    void Install(int hpLevel, int atkLevel, int index) override;

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    // ---- how he gets his shadows out
    Routine OpenCloak();
    Routine LeapAndThrow();
    // ---- and how he uses them up
    Routine DropShadows();
    Routine AimShadows();
    Routine TearShadows();
    Routine RainShadows();

    void LetOut(Vec2 to);
    void Send(StolenShadow& shadow, float heading);  // it is no longer his to command
    Routine ThrowLeaves();
    void ThrowFan(Vec2 from);

    TemplateRef shadow, shadowling;
    Ref<IGunOfBossController> leaves;
    Ref<Object> hand;  // throws them
    Vec2 home{0, 2.5f};
    ShadowsCommand shadows;
    LeapCommand leaping;
    DropCommand dropping;

    std::vector<Spawned<StolenShadow>> hovering;  // at his command
};

}  // namespace game
