#pragma once
// Fires bullets side by side that follow its target.

#include "game/fight/guns/patterns/GunController.h"

namespace game {

class GunPursueController : public GunController {
    COMPONENT(GunPursueController, GunController)
  public:
    bool hasLockedTarget =
        true;  // keeps its target until that is gone; otherwise each bullet looks for its own
    bool shotWithoutTarget = true;  // or waits for one

    void ChangeCurrentTarget(Object* newTarget);  // of the bullets that fly already, if it keeps them

  protected:
    bool IsReady() override;
    void FireBullet(int wave, int index) override;

  private:
    void Aim();
};

}  // namespace game
