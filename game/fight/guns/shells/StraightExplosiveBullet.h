#pragma once
// A shell: it flies straight, and bursts where it strikes. A larger one makes a larger bang.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class StraightExplosiveBullet : public BulletController {
    COMPONENT(StraightExplosiveBullet, BulletController)
  public:
    void AddEffectExplode(IBulletInfo& shot, Object* target, Vec2 posOfHit) override;

  private:
    float explosionDamageRatio = 1;   // of its own damage
    float explosionRadius = 1;        // times that of the explosion's template
    bool scaleExplodeByRange = true;  // otherwise every bang is as large as its template has it
};

}  // namespace game
