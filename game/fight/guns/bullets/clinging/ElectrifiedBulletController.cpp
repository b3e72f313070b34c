/*
 * Lives in two phases, told apart by isStuck. In flight, steps and contacts go to the base class,
 * but touching an enemy deals the hit and, if the bullet outlives it, leads to StickTo. From then
 * on OnStep moves it with targetController and counts stuckFor, while contacts pull other enemies.
 * OnReturned undoes what StickTo has set up.
 */
#include "game/fight/guns/bullets/clinging/ElectrifiedBulletController.h"

#include "engine/motion/Smooth.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

DESCRIBE(ElectrifiedBulletController) {
    AUTHORED(gravityInfo, myNormalCollider, myMagnetCollider, selfDestructionTime);
}

void ElectrifiedBulletController::OnContactEnter(Collider& own, Collider& other) {
    auto* enemy = other.FindOwner<IEnemyController>();
    if (!enemy) return BulletController::OnContactEnter(own, other);
    // Whoever comes into reach after it has stuck is pulled, not hit.
    if (isStuck) return OnContactStay(own, other);
    if (!isInstalled) return;
    enemy->SetUpHit(bulletInfo, Position());
    if (isInstalled) StickTo(*enemy);  // and not used up
}

// Whoever could not be pulled when he came near is pulled as soon as that is possible.
void ElectrifiedBulletController::OnContactStay(Collider&, Collider& other) {
    if (!isStuck) return;
    auto* enemy = other.FindOwner<IEnemyController>();
    if (enemy && !(targetController == enemy)) enemy->SetUpGravitated(*gravityInfo);
}

void ElectrifiedBulletController::StickTo(IEnemyController& enemy) {
    Halt();
    // A routine left over from the flight would go on moving it against OnStep, which now sets its
    // position.
    StopRoutines();
    isStuck = true;
    stuckFor = 0;
    targetController = &enemy;
    gravityInfo->canMagnet = true;
    myNormalCollider->SetActive(false);
    myMagnetCollider->SetActive(true);
}

void ElectrifiedBulletController::OnStep() {
    if (!isStuck) return BulletController::OnStep();
    stuckFor += FrameDelta();
    // A negative time switches this limit off, and the target alone decides. With 2, the charge
    // ends on the first step at which stuckFor reaches 2.
    const bool isOver = selfDestructionTime >= 0 && stuckFor >= selfDestructionTime;
    if (isOver || !targetController || !targetController->IsActive() ||
        targetController->state == IEnemyController::State::die)
        return SelfDestruction();
    SetPosition(targetController->Position());
}

void ElectrifiedBulletController::OnReturned() {
    BulletController::OnReturned();
    isStuck = gravityInfo->canMagnet = false;
    targetController = nullptr;
    myNormalCollider->SetActive(true);
    myMagnetCollider->SetActive(false);
}

}  // namespace game
