#pragma once
// The base of guns that change with each level, as their own records say. At the top level, each further one
// gives them a super level for a while.

#include "game/guns/particles/GunParticleController.h"

namespace game {

class BaseNewGunController : public GunParticleController {
    COMPONENT(BaseNewGunController, GunParticleController)
  public:
    float superLevelTime = 0, superLevelTimeTotal = 0;  // seconds: gone, and all

    void IncreaseLevel() override;
    void OnDisabled() override;

  protected:
    // ---- what a kind of gun is
    virtual void SetUpGunLevel() = 0;            // applies the record of its current level
    virtual Routine CoroutineShotWithGun() = 0;  // fires
    virtual float SetUpSuperLevel() = 0;         // applies that of the super level; answers how long it lasts

    Routine Shoot() override { return CoroutineShotWithGun(); }
    void EndSuperLevel();

  private:
    Routine SuperLevel();
    Routine superLevel;
};

}  // namespace game
