#pragma once
// A shell on its way through the air, above everybody: it rises towards the player, comes down where its
// mark lies, and bursts there.

#include "game/fight/guns/shells/StraightExplosiveBullet.h"

namespace game {

class MortarBullet : public StraightExplosiveBullet {
    COMPONENT(MortarBullet, StraightExplosiveBullet)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;
    void OnFrame() override;

  protected:
    void OnDestination() override;

  private:
    Ref<Object> look, mark;
    float secondsOfFlight = 0.8f;
    float height = 1.2f;  // of its arc, units
    float growth = 0.6f;  // at the top of it
    Vec2 from;
};

}  // namespace game
