#pragma once
// Light that the clover hare casts out of her charm. A thin line marks its way, then a ray grows out along it
// and runs off. One that turns is held, and swings a little towards the ship before it goes. A special skill
// puts it out.

#include "engine/draw/Line.h"
#include "game/fight/bosses/base/BossBulletController.h"

namespace game {

class CharmLight : public BossBulletController {
    COMPONENT(CharmLight, BossBulletController)
  public:
    // Its times are divided by the pace. Its object stays at the origin; the places are those of the world.
    void Shine(Vec2 from, Vec2 to, bool turns, float pace);
    bool IsOut() const { return isOut; }  // the ray has left the charm

    void RemoveShot(IBulletInfo&) override {}  // whom it strikes doesn't stop it
    void OnReturned() override;

  private:
    Routine Cast(Vec2 from, Vec2 to, bool turns, float pace);
    Routine Swing(Vec2 from, float heading, float pace);
    void Show(Vec2 tail, Vec2 head);

    float laserLength = 12, maxAngle = 15;
    float warningDuration = 0.4f, delayAfterWarn = 0.2f, startDuration = 0.4f, delay = 1,
          sweepDuration = 0.8f, endDuration = 0.4f;

    Ref<Line> mark, ray;  // each with an edge beside it
    Ref<Object> source;   // a glow where it begins
    bool isOut = false;
};

}  // namespace game
