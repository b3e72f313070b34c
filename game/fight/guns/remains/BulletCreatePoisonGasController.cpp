// Bursts into a cloud of poison instead of an explosion.

#include "game/fight/combat/effects/areas/PoisonGasController.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

// Takes the place of the whole burst: AddEffectExplode of the base isn't called, so the gas is all
// that it leaves.
class BulletCreatePoisonGasController : public BulletController {
    COMPONENT(BulletCreatePoisonGasController, BulletController)
  public:
    void AddEffectExplode(IBulletInfo& shot, Object*, Vec2 at) override {
        shot.SetCritical();
        // Where IsNoHit holds there is no gas, though SetCritical has already run on the shot.
        if (!IsNoHit(at))
            ExplosionManager::CreatePoisonGas(effects.explosionBonus, at, basicRadiusToxicSmoke, bulletInfo);
    }

  private:
    float basicRadiusToxicSmoke = 1.5f;
};
DESCRIBE(BulletCreatePoisonGasController) { AUTHORED(basicRadiusToxicSmoke); }

}  // namespace game
