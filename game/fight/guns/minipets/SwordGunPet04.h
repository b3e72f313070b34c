#pragma once
// Swords circle its mini pets, which fly ahead of the ship: whoever comes near them is cut. A sword stays
// with its mini pet for a moment, then the next shot takes its place.

#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/minipets/Mount04LavaGun.h"

namespace game {

class MiniPet04SwordBullet : public BulletController {
    COMPONENT(MiniPet04SwordBullet, BulletController)
  public:
    Spawned<Object> host;

    void SetUpMove(Ease) override;
    void OnFrame() override;

  private:
    float lifeTime = 0.3f;
};

class SwordGunPet04 : public Mount04LavaGun {
    COMPONENT(SwordGunPet04, Mount04LavaGun)
  protected:
    void OnFired(BulletController& bullet, Object& muzzle) override;
};

}  // namespace game
