#pragma once
// A cloud of poison. Whoever is in it is poisoned for as long as it stays there, and for the poison's own
// time after that.

#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

class PoisonGasController : public ExplosionController {
    COMPONENT(PoisonGasController, ExplosionController)
  public:
    PoisonGasController() { autoDestroy = false; }
    void SetRadius(float radius);
    void SetUpExplode() override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactStay(Collider& own, Collider& other) override { OnContactEnter(own, other); }
    void OnContactExit(Collider& own, Collider& other) override;
    void OnReturned() override;

  private:
    void Disperse();  // it poisons nobody any more, and vanishes

    Ref<CircleCollider> myCollider;
    Ref<Object> look;  // drawn as wide as one unit to each side
    float timeDuration = 3;
    std::vector<Spawned<IEnemyController>> inside;
};

namespace ExplosionManager {

// With a copy of that shot. Nothing without a template.
void CreatePoisonGas(TemplateRef gas, Vec2 position, float radius, const IBulletInfo& shot);

}  // namespace ExplosionManager

}  // namespace game
