#pragma once
// Throws its bullets up in high arcs. On their way down they find the gaps of armour: each that hardly rises
// any more is likely to strike critically.

#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

class StraightGravityGun : public VolleyGunController {
    COMPONENT(StraightGravityGun, VolleyGunController)
  public:
    void ReCaculateBulletInfo(IBulletInfo& shot, const Particle& bullet) override;
};

}  // namespace game
