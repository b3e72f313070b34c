// Swells as it flies, and drags along whom it touches: the pull itself is a part of its template. It bursts
// at the top of the view at the latest.

#include "engine/motion/Tween.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class GravityBulletController : public BulletController {
    COMPONENT(GravityBulletController, BulletController)
  public:
    void SetUpMove(Ease easing) override {
        if (!isInstalled || GetState() == State::move) return;
        BulletController::SetUpMove(easing);
        if (speed > 0) ScaleTo(*this, grownTo, Distance(Position(), destination) / speed).Ease(Ease::OutQuad);
    }
    void OnStep() override {
        BulletController::OnStep();
        if (!isInstalled || Position().y < BattleArea().max.y - bodyInfo.sizeOnCamera.y / 3) return;
        EffectManager::CreateEffect(effDestroy, Position());
        SelfDestruction();
    }

  private:
    float grownTo = 3;  // times its size, at its destination
    TemplateRef effDestroy;
};
DESCRIBE(GravityBulletController) { AUTHORED(grownTo, effDestroy); }

}  // namespace game
