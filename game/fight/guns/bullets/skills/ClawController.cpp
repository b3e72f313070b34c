// A special skill: a claw comes down. The sky trembles when it sets out, and again when its clip says that it
// strikes.

#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/ShakeView.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class ClawController : public BulletController {
    COMPONENT(ClawController, BulletController)
  public:
    void SetUpMove(Ease easing) override {
        BulletController::SetUpMove(easing);
        Shake();
    }
    void OnExplode() {
        if (!explodeSfx.empty()) AudioManager::PlaySound(explodeSfx);
        Shake();
    }

  private:
    static void Shake() { ShakeView(0.5f, 0.2f); }

    std::string explodeSfx;
};
DESCRIBE(ClawController) {
    AUTHORED(explodeSfx);
    OPERATIONS(OnExplode);
}

}  // namespace game
