/*
 * Poisons enemies on contact and tells them when they are out of the gas. The list `inside` holds
 * those whom this cloud has poisoned; leaving, Disperse and the return to the pool each take them
 * off it and call SetUpOutOfPoisonGas. CreatePoisonGas fills the cloud and sets its radius before
 * it starts it.
 */
#include "game/fight/combat/effects/areas/PoisonGasController.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

DESCRIBE(PoisonGasController) { AUTHORED(myCollider, look, timeDuration); }

void PoisonGasController::SetRadius(float radius) {
    myCollider->radius = radius;
    if (look) look->SetLocalScale(radius);
}

void PoisonGasController::SetUpExplode() {
    ExplosionController::SetUpExplode();
    After(timeDuration, [this] { Disperse(); });
}

// Who can't be poisoned yet is asked again for as long as it stays.
void PoisonGasController::OnContactEnter(Collider&, Collider& other) {
    auto* enemy = other.FindOwner<IEnemyController>();
    // Contacts that last come here again and again; the list keeps an enemy from being poisoned
    // anew each time.
    if (!enemy || !enemy->canBeDamaged || std::ranges::count(inside, enemy) || enemy->ShrugsOffPoison())
        return;
    const BulletValueDetail& of = bulletInfo.valueDetail;
    enemy->SetUpPoison(bulletInfo, of.timePoison, enemy->GetActuallyDamagedByPoison(of.damagePoison), this);
    inside.emplace_back(enemy);
}

void PoisonGasController::OnContactExit(Collider&, Collider& other) {
    auto* enemy = other.FindOwner<IEnemyController>();
    // Only those whom this cloud has poisoned are told, as erase gives 0 for anybody else.
    if (enemy && std::erase(inside, enemy)) enemy->SetUpOutOfPoisonGas(*this);
}

void PoisonGasController::Disperse() {
    // The list is emptied before anybody is told, so an exit that follows finds nobody and tells
    // no one twice.
    for (const Spawned<IEnemyController>& enemy : std::exchange(inside, {}))
        if (enemy) enemy->SetUpOutOfPoisonGas(*this);
    myCollider->SetEnabled(false);
    ScaleTo(*this, 0, 0.3f).Then(this, [this] { SelfDestruction(); });
}

void PoisonGasController::OnReturned() {
    // For a cloud that is returned before it has dispersed; after Disperse the list is empty.
    for (const Spawned<IEnemyController>& enemy : std::exchange(inside, {}))
        if (enemy) enemy->SetUpOutOfPoisonGas(*this);
    myCollider->SetEnabled(true);
    ExplosionController::OnReturned();
}

void ExplosionManager::CreatePoisonGas(TemplateRef gas, Vec2 position, float radius,
                                       const IBulletInfo& shot) {
    if (!gas) return;
    auto& cloud = Pool::Named(PoolName::explosion).Take(gas, position).Get<PoisonGasController>();
    // Disperse shrinks the whole cloud to 0, and the radius is only true at a scale of 1.
    cloud.GetObject().SetLocalScale(1);
    cloud.bulletInfo.Init(shot, &cloud, false);
    cloud.bulletInfo.canExplode = cloud.bulletInfo.damagedBeforeExploding = false;
    cloud.bulletInfo.canPenetrated = true;
    cloud.SetRadius(radius);
    cloud.SetUpExplode();
}

}  // namespace game
