/*
 * Turns the touch of a particle into an ordinary hit, using the collider's position as the place
 * struck.
 */
#include "game/enemies/base/IEnemyController.h"

#include "game/combat/ParticleSystemCollider.h"

namespace game {

DESCRIBE(IEnemyController) { AUTHORED(canBoostElemental); }

void IEnemyController::OnParticleTriggerEnter2D(ParticleSystemCollider& other) {
    SetUpHit(other.bulletInfo, other.Position());
}

}  // namespace game
