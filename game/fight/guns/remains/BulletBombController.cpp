// A bomb that drifts a little to one side, and bursts where it lands.

#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BulletBombController : public BulletController {
    COMPONENT(BulletBombController, BulletController)
  public:
    void SetUpMove(Ease easing) override {
        if (isInstalled && GetState() != State::move) destination.x += Chance().Between(-1, 1);
        BulletController::SetUpMove(easing);
        StayOutOfView();
    }

  protected:
    void OnDestination() override {
        AddEffectExplode(bulletInfo, nullptr, Position());
        SelfDestruction();
    }
};
DESCRIBE(BulletBombController) {}

}  // namespace game
