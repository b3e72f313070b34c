#pragma once
// Fires bullets side by side. Bullets of a level that has a charge object wait behind it while it grows.

#include "game/fight/guns/patterns/GunController.h"

namespace game {

class GunNormalController : public GunController {
    COMPONENT(GunNormalController, GunController)
  public:
    bool onlyOrientateOncePerShot = false;  // otherwise before each bullet

    void SetUpCharge() override;
    void StopCharge() override;
    void SetUpStopShot() override;
    void ResetData() override;

  protected:
    void BeginShot() override;
    Routine FireWave(int wave) override;
    void FireBullet(int wave, int index) override;

  private:
    TemplateRef CurrentBulletChargePrefab() const;

    // Every so many bullets one is of another gun: it has the looks and values of that one, and flies as far
    // as the others.
    Ref<GunController> gunWithBigBullet;
    int shootBigBulletAt = 0;
    int numberOfBulletShooted = 0;
    Ref<Object> chargeBullet;
};

}  // namespace game
