#pragma once
// Comes in from one side, stays at its height, and goes left and right as the ship does. When there is no
// ship any more, or its wave retreats, it leaves to the right.

#include "game/fight/enemies/free/FreeMonsterController.h"

namespace game {

class ShadowingMonsterController : public FreeMonsterController {
    COMPONENT(ShadowingMonsterController, FreeMonsterController)
  public:
    bool takesNothing = false;  // for now: neither shots nor the poison that is in it already

    void Install(int hpLevel, int atkLevel, int index) override;
    void TakeDamage(IBulletInfo* from, float hpLost) override {
        if (!takesNothing) FreeMonsterController::TakeDamage(from, hpLost);
    }

  protected:
    void Fly(float seconds) override;

  private:
    float speed = 1.2f;          // units a second
    Range yPositionRange{1, 3};  // where it comes in
    bool isLeaving = false;
};

}  // namespace game
