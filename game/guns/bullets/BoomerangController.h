#pragma once
// Flies out, brakes, and comes back to the gun that has thrown it. Once that is gone it goes back the way
// that it came, and out of view.

#include "game/guns/bullets/BulletController.h"

namespace game {

class BoomerangController : public BulletController {
    COMPONENT(BoomerangController, BulletController)
  protected:
    void OnDestination() override;

  private:
    Routine Return();
    void Advance(float pace);
    const IGunController* Thrower() const;  // null once it is gone
};

}  // namespace game
