// Bounces between the sides of the view; each time it glows redder and strikes harder.

#include "engine/draw/Sprite.h"
#include "game/fight/guns/bullets/bouncing/BouncingBullet.h"

namespace game {

// Each arrival at a wall changes damage, speed, tint and size before the base class turns the
// bullet round. Tint and scale belong to the pooled object, so OnReturned has to undo them for the
// next shot.
class RicochetBullet : public BouncingBullet {
    COMPONENT(RicochetBullet, BouncingBullet)
  public:
    // Skips the halt and the half-second wait of BouncingBullet, so isStopping is never set here.
    void SelfDestruction() override { BulletController::SelfDestruction(); }  // at once
    void OnReturned() override {
        BouncingBullet::OnReturned();
        spriteRenderer->color = {};
        GetObject().SetLocalScale(1);
    }

  protected:
    void OnInstalled() override { originalDamage = bulletInfo.valueDetail.damageBasic; }
    void OnDestination() override {
        // Grows by a share of the first damage, not of the current one: 10 becomes 15, then 20.
        bulletInfo.valueDetail.damageBasic += originalDamage * damageRatioIncreasePerbouncing;
        speed *= speedMultiplierPerBouncing;
        Color& color = spriteRenderer->color;
        color.g = std::max(color.g - 0.2f, 0.0f);
        color.b = std::max(color.b - 0.2f, 0.0f);
        // This one compounds: 1, 1.1, 1.21.
        GetObject().SetLocalScale(GetObject().LocalScale() * (1 + sizeIncreasePerBouncing));
        // Comes last because it starts the next leg, which should already have the new speed.
        BouncingBullet::OnDestination();
    }

  private:
    Ref<Sprite> spriteRenderer;
    float damageRatioIncreasePerbouncing = 0.5f;  // of its first damage
    float speedMultiplierPerBouncing = 0.3f;
    float sizeIncreasePerBouncing = 0.1f;

    float originalDamage = 0;
};
DESCRIBE(RicochetBullet) {
    AUTHORED(spriteRenderer, damageRatioIncreasePerbouncing, speedMultiplierPerBouncing,
             sizeIncreasePerBouncing);
}

}  // namespace game
