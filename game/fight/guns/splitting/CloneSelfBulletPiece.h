#pragma once
// A piece of a shot that has burst. It hurts nobody before it has flown a third of its way, so that it
// reaches others than the one whom the shot struck.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class CloneSelfBulletPiece : public BulletController {
    COMPONENT(CloneSelfBulletPiece, BulletController)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;

  private:
    Ref<Object> reach;  // has its collider
};

}  // namespace game
