#pragma once
// Glides through the sky in a straight line and bounces off its sides and its top, until it leaves below.
// Each hit stops it for a blink and slows it down for a while, so that steady fire holds it where it is.

#include "game/fight/enemies/free/FreeMonsterController.h"

namespace game {

class GlidingMonsterController : public FreeMonsterController {
    COMPONENT(GlidingMonsterController, FreeMonsterController)
  public:
    // One that came out of another begins where that was; the others come in from above.
    void SetFall(Vec2 toDirection, float, float) override { thrown = toDirection; }
    void Install(int hpLevel, int atkLevel, int index) override;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;

    void OnReturned() override;

  protected:
    void Fly(float seconds) override;

  private:
    void ShowSwelling();

    float moveSpeed = 1;  // units a second
    Range moveSpeedRangeMultiplier{0.7f, 1.3f}, scaleRange{0.7f, 1.3f};

    Vec2 thrown, direction;
    float speed = 0, speedAfterHit = 1, swollenFor = 0;
    Ref<Object> shaker;
};

}  // namespace game
