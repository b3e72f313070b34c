#pragma once
// A gun with a beam that burns until it is stopped. Its template has the stretches of the beam; the clips
// "Gather", "Beam" and "Fade" show it, and "Off" hides it.

#include "engine/motion/Animator.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

class PulseAmmoController;

class GunLaserController : public IGunController {
    COMPONENT(GunLaserController, IGunController)
  public:
    TypeGun GetTypeGun() const override { return TypeGun::Laser; }

    void SetUpStopShot() override;
    void SetUpStopShotNow();  // without fading
    void SetInfoAgain() override;
    void ResetData() override;

    void OnCreated() override;
    void OnEnabled() override { SetUpStopShotNow(); }

  protected:
    Routine Shoot() override;

  private:
    void PutOut(Symbol clip);

    Ref<Animator> animator;
    std::vector<Ref<PulseAmmoController>> listBullets;
};

}  // namespace game
