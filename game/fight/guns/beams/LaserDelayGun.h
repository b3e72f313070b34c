#pragma once
// Plants beams before the ship. Those of its last volley are gone when another gun takes its turn. It has no
// super level.

#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

class LaserDelayGun : public VolleyGunController {
    COMPONENT(LaserDelayGun, VolleyGunController)
  public:
    LaserDelayGun() { finishesVolleys = true; }
    bool HasSuperLevel() const override { return false; }
    void IncreaseLevel() override;
    void OnDisabled() override;

  protected:
    void OnFired(BulletController& bullet, Object& muzzle) override;

  private:
    std::vector<Spawned<BulletController>> currentBullet;
    double plantedAt = 0;
};

}  // namespace game
