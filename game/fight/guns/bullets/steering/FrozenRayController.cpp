// Turns by itself as far as it should, then flies straight on.

#include "engine/motion/Smooth.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class FrozenRayController : public BulletController {
    COMPONENT(FrozenRayController, BulletController)
  public:
    void OnStep() override {
        BulletController::OnStep();
        if (curve == 0 || GetState() != State::move) return;
        turned += std::abs(curve) * FrameDelta();
        if (turned >= deltaRot) curve = 0;
    }

  protected:
    void OnInstalled() override { turned = 0; }

  private:
    float deltaRot = 90;  // degrees in all

    float turned = 0;
};
DESCRIBE(FrozenRayController) { AUTHORED(deltaRot); }

}  // namespace game
