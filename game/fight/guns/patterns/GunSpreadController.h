#pragma once
// Fires its bullets in a fan around its heading.

#include "game/fight/guns/patterns/GunController.h"

namespace game {

class GunSpreadController : public GunController {
    COMPONENT(GunSpreadController, GunController)
  public:
    float dDegree = 15;     // between two bullets
    Range dRandomDegree;    // each is off by that much
    bool isPursue = false;  // they follow the target of the finder
    float rim = 0;          // units from it where they are born: not before the face of who fires

  protected:
    void BeginShot() override { SetUpOrientate(); }
    void FireBullet(int wave, int index) override;
};

// So many bullets at once, in any direction and at any speed; sometimes none.
class GunSpreadRandomController : public GunController {
    COMPONENT(GunSpreadRandomController, GunController)
  public:
    Range randomSpeed = 3, randomDegree{0, 360}, randomBullet = 8;

  protected:
    void BeginShot() override;
    Routine FireShot() override;
    void FireBullet(int wave, int index) override;
};

}  // namespace game
