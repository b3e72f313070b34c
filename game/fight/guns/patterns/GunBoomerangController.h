#pragma once
// Throws boomerangs, and catches its own when they come back. Monsters carry it; pets have kinds of their
// own.

#include "game/fight/guns/patterns/GunNormalController.h"

namespace game {

class GunBoomerangController : public GunNormalController {
    COMPONENT(GunBoomerangController, GunNormalController)
  public:
    Rect CatchingArea() const { return Rect::Around(Position(), catchingSize); }

  protected:
    void FireBullet(int wave, int index) override;

  private:
    Vec2 catchingSize{1, 1};
};

}  // namespace game
