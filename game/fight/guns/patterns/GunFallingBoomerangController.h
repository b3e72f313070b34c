#pragma once
// Guns of pets that keep one boomerang in the air. Those of one kind throw each other's on, in a direction
// that depends on where it meets them; a new one is made when their own is gone.

#include "game/fight/guns/patterns/GunBoomerangController.h"

namespace game {

class FallingBoomerang;

class GunFallingBoomerangController : public GunBoomerangController {
    COMPONENT(GunFallingBoomerangController, GunBoomerangController)
  public:
    void SetUpLoadBullet();  // it forgets its boomerang, and makes another one
    void SetUpGetBulletBack(FallingBoomerang& boomerang);
    void ResetData() override;

  protected:
    virtual float MostDeflection() const { return 360; }
    Spawned<FallingBoomerang> myBoomerang;

  private:
    Routine Shoot() override;
    void Throw();

    float angleMultiplier = 1;  // how strongly the place where it is met turns it
    bool isLoaded = true;
};

// Turns them less, and takes its own away when it stops.
class GunSteadyBoomerangController : public GunFallingBoomerangController {
    COMPONENT(GunSteadyBoomerangController, GunFallingBoomerangController)
  public:
    void SetUpStopShot() override;

  protected:
    float MostDeflection() const override { return 60; }
};

}  // namespace game
