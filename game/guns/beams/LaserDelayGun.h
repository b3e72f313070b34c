#pragma once
// Plants beams before the ship. They are gone when another gun takes its turn.

#include "game/guns/particles/VolleyGunController.h"

namespace game {

class LaserDelayGun : public VolleyGunController {
    COMPONENT(LaserDelayGun, VolleyGunController)
  public:
    LaserDelayGun() { canAddBulletToSaveList = true; }
    void OnDisabled() override;
};

}  // namespace game
