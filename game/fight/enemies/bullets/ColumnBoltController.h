#pragma once
// Lightning down a column of the screen: it marks where the ship is now, and strikes there a moment later.

#include "engine/motion/Animator.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class ColumnBoltController : public BulletController {
    COMPONENT(ColumnBoltController, BulletController)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;
    void SelfDestruction() override {}  // nobody stops it

  private:
    Routine Strike();

    Ref<Animator> animator;  // its clip "Strike" marks the column, then touches what is in it
};

}  // namespace game
