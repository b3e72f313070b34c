#pragma once
// A boomerang that comes straight down the screen, where any pet with a gun of the same kind throws it on, as
// a paddle does. Its gun makes the next one when it is gone.

#include "game/fight/guns/bullets/returning/BoomerangController.h"

namespace game {

class GunFallingBoomerangController;

class FallingBoomerang : public BoomerangController {
    COMPONENT(FallingBoomerang, BoomerangController)
  public:
    void SetUpReturnToGunType02(GunFallingBoomerangController& gun);
    void SetUpContinueMove(float heading, float rangeShot) { FlyTowards(heading, rangeShot); }
    void OnReturned() override;

  protected:
    float WayBack() const override { return 180; }
    Routine ComeBack() override;
    virtual void OnCaught() {}
    bool IsCaught();  // and thrown on
    bool IsOutOfView() const;

  private:
    std::vector<Ref<GunFallingBoomerangController>> listGunBoomerangOnScene;  // that may catch it
};

}  // namespace game
