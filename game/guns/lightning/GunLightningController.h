#pragma once
// Fires lightning at its target, which leaps on to others near by.

#include "game/guns/patterns/GunController.h"

namespace game {

class GunLightningController : public GunController {
    COMPONENT(GunLightningController, GunController)
  protected:
    bool IsReady() override;
    void FireBullet(int wave, int index) override;

  private:
    void CreateBeam(Object& from, Object& to);

    int numberOfLinks = 1;     // whom a shot strikes
    float radiusOfLink = 2.5;  // from one to the next
    float widthLightning = -1;
    bool isSuperShot = false;  // whom it kills counts as killed by one
    LayerMask layerMaskOfTarget;
};

}  // namespace game
