#pragma once
// One of the two claws of the snow tailor. Shots end on it and nothing harms it, so it is a shield: wherever
// he swings it, he can't be hit from there.

#include "game/fight/bosses/base/IBossUnderlingController.h"

namespace game {

class Claw : public IBossUnderlingController {
    COMPONENT(Claw, IBossUnderlingController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void TakeDamage(IBulletInfo*, float) override {}
    void SetUpPoison(const IBulletInfo&, float, float, const Component*) override {}
    void DestroyEnemy() override;  // it stays on him

  protected:
    void SetStatusEffect(IBulletInfo&, Vec2) override {}
};

}  // namespace game
