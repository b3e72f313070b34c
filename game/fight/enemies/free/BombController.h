#pragma once
// A live bomb, left by a monster that was shot. It sinks, bounces off the sides of the view, and is batted up
// by each shot: whoever is good at that carries it to where it hurts most. It bursts when its fuse has burnt
// down (see Explodes); a skill, or too many shots, break it before.

#include "game/fight/enemies/free/FallingMonsterController.h"

namespace game {

class BombController : public FallingMonsterController {
    COMPONENT(BombController, FallingMonsterController)
  public:
    bool IsNormalEnemy() const override { return false; }
    bool IsCounted() const override { return false; }

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpKnockBack(float time, Vec2 by) override;  // straight up or down, then it sinks again
    // Nothing of that stops it.
    void SetUpSlow(float, float) override {}
    void SetUpFreeze(float) override {}
    void SetUpGravitated(const GravityInfo&) override {}

    void OnFrame() override;

  private:
    float knockBackMagnitudeOnHit = 3;  // units a second
    bool wasPushed = false;             // by the present shot itself
};

}  // namespace game
