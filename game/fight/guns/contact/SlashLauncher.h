#pragma once
// The jaws and claws of some pets. It fires nothing by itself: its pet names whom it is to slash, and the
// slash appears on that one.

#include "game/fight/guns/base/IGunController.h"

namespace game {

class SlashLauncher : public IGunController {
    COMPONENT(SlashLauncher, IGunController)
  public:
    TypeGun GetTypeGun() const override { return TypeGun::slash; }
    void ShotAtTarget(Object& target);
};

}  // namespace game
