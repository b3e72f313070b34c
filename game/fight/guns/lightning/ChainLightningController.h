#pragma once
// Lightning that leaps from its target to others near by, and may get stronger with each of them.

#include "game/fight/guns/lightning/GunLightningController.h"

namespace game {

class ChainLightningController : public GunLightningController {
    COMPONENT(ChainLightningController, GunLightningController)
  public:
    ChainLightningController() { orientate = true; }

  protected:
    void FireBullet(int wave, int index) override;

  private:
    int numNextTarget = 2;           // whom it strikes besides its target
    float radiusFindNextTarget = 3;  // from one to the next
};

}  // namespace game
