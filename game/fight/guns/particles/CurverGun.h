#pragma once
// Its shots, which are objects, bend to one side in flight, each as much as chance has it.

#include "engine/base/Random.h"
#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

class CurverGun : public VolleyGunController {
    COMPONENT(CurverGun, VolleyGunController)
  protected:
    void OnFired(BulletController& bullet, Object& muzzle) override;

  private:
    Range curveRandomOffset{-40, 40};  // degrees a second
};

}  // namespace game
