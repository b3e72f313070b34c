/*
 * Switches a monster between a closed state, in which it takes no harm and counts hits, and an
 * open one, in which it shoots. Defend and Attack set isDefending and takesNothing together;
 * Swallow turns the counted hits into larger bullets and a larger bag.
 */
#include "game/fight/enemies/tricks/SwallowsShots.h"

#include "engine/motion/Smooth.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/enemies/movement/MonsterAttack.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(SwallowsShots) {
    AUTHORED(monster, attack, gun, bulletBag, powerUpEffect, maxHitReceived, bulletSizePercentIncreasePerHit);
    OPERATIONS(Defend, Attack);
    NEEDS_RUN();
}

void SwallowsShots::OnEnabled() {
    hitReceived = 0;
    isDefending = monster->takesNothing = true;
    bulletBag->SetLocalScale(1);
    monster->onStruck.Set(this, [this](IBulletInfo&) { Swallow(); });
}

void SwallowsShots::OnFrame() {
    if (isDefending) monster->CloseUp();  // also once it has come in
}

void SwallowsShots::Defend() {
    isDefending = monster->takesNothing = true;
    monster->CloseUp();
    attack->StopShot();
    monster->PlayClip("Defend");
}

void SwallowsShots::Attack() {
    isDefending = monster->takesNothing = false;
    monster->OpenUp();
    monster->PlayClip("Attack");
    attack->StartShot();
}

void SwallowsShots::Swallow() {
    // Hits on the way in don't count, nor do those beyond the maximum, which caps both sizes
    // below.
    if (!isDefending || monster->state == IEnemyController::State::intro || hitReceived >= maxHitReceived)
        return;
    ++hitReceived;
    // At 20 hits of 20 with 0.07 each, bullets are scaled by 2.4 and the bag by 1.4.
    gun->bulletScale = 1 + bulletSizePercentIncreasePerHit * static_cast<float>(hitReceived);
    bulletBag->SetLocalScale(1 + 0.4f * static_cast<float>(hitReceived) / static_cast<float>(maxHitReceived));
    EffectManager::CreateEffectPoolOfEnemy(powerUpEffect, Position());
}

}  // namespace game
