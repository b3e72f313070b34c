#pragma once
// A shell that winds its way up and sets off a row of explosions as it goes; the last is the largest. It
// strikes nobody itself.

#include "game/guns/shells/StraightExplosiveBullet.h"

namespace game {

class ParabolicSpiralBullet : public StraightExplosiveBullet {
    COMPONENT(ParabolicSpiralBullet, StraightExplosiveBullet)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;

  private:
    Routine SetOffExplosions();

    Ref<Object> look;  // what winds
    int numberOfExplosions = 4;
    float secondsBetweenExplosions = 0.25f;
    float lastExplosionScale = 1.5f;  // times the others
};

}  // namespace game
