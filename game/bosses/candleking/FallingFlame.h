#pragma once
// What a candle drips on the ship. A special skill puts it out at once.

#include "game/guns/bullets/BulletController.h"

namespace game {

class FallingFlame : public BulletController {
    COMPONENT(FallingFlame, BulletController)
  public:
    void OnContactEnter(Collider& own, Collider& other) override;
};

}  // namespace game
