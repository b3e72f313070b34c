#pragma once
// The bang of a special skill that leaves gold in place of the bullets it wipes away.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class AlchemyBangController : public BulletController {
    COMPONENT(AlchemyBangController, BulletController)
  public:
    void TransformBulletToGold(Vec2 posOfBullet) const;

  private:
    TemplateRef effCreateGold, itemGoldHolder;
};

}  // namespace game
