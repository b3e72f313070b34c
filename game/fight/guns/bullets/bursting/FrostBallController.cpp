// Bursts where it lands, and the whole sky trembles.

#include "game/fight/combat/effects/ShakeView.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class FrostBallController : public BulletController {
    COMPONENT(FrostBallController, BulletController)
  protected:
    void OnDestination() override {
        if (bulletInfo.canExplode) {
            AddEffectExplode(bulletInfo, nullptr, Position());
            ShakeView(0.5f, 0.2f);
        }
        SelfDestruction();
    }
};
DESCRIBE(FrostBallController) {}

}  // namespace game
