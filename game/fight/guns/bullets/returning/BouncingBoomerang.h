#pragma once
// A boomerang that bounces off the sides and the top of the view. Each time that a pet throws it on it gets
// faster and stronger; after enough of that, the next enemy that it hits sets the sky on fire.

#include "game/fight/combat/effects/areas/FireHoleController.h"
#include "game/fight/guns/bullets/returning/FallingBoomerang.h"

namespace engine {
class Sprite;
}

namespace game {

class BouncingBoomerang : public FallingBoomerang {
    COMPONENT(BouncingBoomerang, FallingBoomerang)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;
    void AddEffectHit(IBulletInfo& shot, Object* target, Vec2 posOfHit) override;
    void OnReturned() override;

  protected:
    void OnInstalled() override;
    void OnCaught() override;

  private:
    Routine Bounce();
    Routine SetOnFire();

    float damageRatioIncreasePerbouncing = 0.5f,
          speedRatioIncreasePerBouncing = 0.3f;  // of the first throw's
    int countToCastSkill = 10;
    std::vector<Color> colors;  // of its light, for each time that it was caught; the last one stays
    Ref<Sprite> light;
    Ref<Object> auraParticle;  // seen once it is ready to burn
    TemplateRef myFireHole;

    int boucingByPlayer = 0;
    float originalDamage = 0, originalSpeed = 0;
    bool isBouncing = false;
};

}  // namespace game
