#pragma once
// The fifth boss: a scarab with a big crown, who calls his burning boulder a pebble. He breathes life
// into it, runs after it, and spits at whoever watches. It shields him while it rolls, and bursts into a ring
// of fire; then he has to make another one.

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class IGunOfBossController;
class Pebble;

struct PebbleCommand {
    float below = 1;  // him, where it appears
    float speed = 2;  // at which it rolls
    float reach = 3;  // and how far from the middle
    int ring = 4;     // shots into which it bursts, and as many more for each phase
    float rim = 0;    // how far from its middle they leave
    FIELDS(PebbleCommand, below, speed, reach, ring, rim)
};
struct ChaseCommand {
    float duration = 4, speed = 4;  // as fast at every level, like the pebble
    FIELDS(ChaseCommand, duration, speed)
};
struct SpitCommand {
    float apart = 20;    // degrees between the three shots of a volley
    float delay = 0.2f;  // between two volleys
    FIELDS(SpitCommand, apart, delay)
};

class PebblePrince : public IBossController {
    COMPONENT(PebblePrince, IBossController)
  public:
    PebblePrince();
    ~PebblePrince() override;

    void Install(int hpLevel, int atkLevel, int index) override;

    // ---- called by his clips, at the moment at which a pose takes effect
    void OnLiberate();
    void OnShoot();

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine MakePebble();
    Routine ChasePebble();
    Routine Spit();
    void Burst();

    TemplateRef pebble;
    Ref<IGunOfBossController> embers, ring;
    Ref<Object> view;   // faces left or right
    Ref<Object> mouth;  // where his shots come from
    Vec2 home{0, 3.5f};
    PebbleCommand rolling;
    ChaseCommand chase;
    SpitCommand spit;

    Spawned<Pebble> livePebble;
};

}  // namespace game
