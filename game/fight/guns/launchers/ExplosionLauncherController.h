#pragma once
// Throws bursts instead of bullets: on its target, wherever that is, or in a row ahead of the gun. Pets carry
// them, and what a pet leaves behind may burst through one.

#include "game/fight/guns/patterns/GunController.h"

namespace game {

class ExplosionLauncherController : public GunController {
    COMPONENT(ExplosionLauncherController, GunController)
  protected:
    bool IsReady() override;
    void TellOfShot() override {}  // the bonuses of its host count bullets
    void FireBullet(int wave, int index) override;
    // Its bullet template is what bursts.
    virtual void CreateExplosion(Vec2 position, Vec2 destination);

  private:
    bool explodeAtTarget = false;
};

}  // namespace game
