#pragma once
// The burning boulder with which the pebble prince plays: it rolls from side to side in front of him, and
// trembles before it bursts. Whoever broke it should be gone by then.

#include "game/fight/bosses/base/BossPartController.h"

namespace game {

class Pebble : public BossPartController {
    COMPONENT(Pebble, BossPartController)
  public:
    void StartRolling(float speed, float reach);  // so far from the middle, to the right first

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpDie() override;
    void OnStep() override;

  private:
    Routine Roll(float speed, float reach);
    Routine Crumble();

    float radius = 0.5f;  // of the stone, so that it rolls and does not slide
    float timeToBurst = 0.3f;
    Ref<Object> stone;  // what turns of it; the light on it stays
    Routine rolling, crumbling;
};

}  // namespace game
