#pragma once
// Fires one bullet from each of several guns in turn: their looks and elements, its own strength. It takes
// two guns at least.

#include "game/fight/guns/patterns/GunNormalController.h"

namespace game {

class OddsGunNormalController : public GunController {
    COMPONENT(OddsGunNormalController, GunController)
  public:
    std::vector<Ref<GunNormalController>> gunControllers;

    void Install(ICharacterController* whoShot, int lvBullet, const GunInfo* gunInfo = nullptr) override;

  protected:
    void BeginShooting() override;
    bool IsReady() override { return gunControllers.size() > 1; }
    Routine FireShot() override;
};

}  // namespace game
