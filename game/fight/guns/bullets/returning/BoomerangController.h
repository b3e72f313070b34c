#pragma once
// Flies out, brakes, and comes back to the gun that has thrown it. Once that is gone it goes back the way
// that it came, and out of view. Kinds that others throw on come back in their own ways.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class GunBoomerangController;

class BoomerangController : public BulletController {
    COMPONENT(BoomerangController, BulletController)
  protected:
    void OnInstalled() override;
    void OnDestination() override;

    virtual float WayBack() const;  // where it turns to once it has stopped
    virtual Routine ComeBack();     // at full speed, until somebody has it or it is out of view
    void Advance(float pace = 1);

  private:
    Routine Return();
    const GunBoomerangController* Thrower() const;  // null once it is gone

    Spawned<GunBoomerangController> gun;
};

}  // namespace game
