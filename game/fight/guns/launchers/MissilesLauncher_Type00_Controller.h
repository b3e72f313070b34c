#pragma once
// Its missiles leave it backwards, in a fan, and then turn after their target. The middle one of an odd
// number takes the short way.

#include "game/fight/guns/patterns/GunController.h"

namespace game {

class MissilesLauncher_Type00_Controller : public GunController {
    COMPONENT(MissilesLauncher_Type00_Controller, GunController)
  protected:
    Routine Shoot() override;
    void FireBullet(int wave, int index) override;

  private:
    float HeadingOf(int wave, int index) const;  // relative to the gun
};

}  // namespace game
