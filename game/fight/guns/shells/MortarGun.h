#pragma once
// Lobs shells at places around the ship: where a shot of its volleys is `at`, its shell comes down and
// bursts.

#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

class MortarGun : public VolleyGunController {
    COMPONENT(MortarGun, VolleyGunController)
  protected:
    void OnFired(BulletController& bullet, Object& muzzle) override;
};

}  // namespace game
