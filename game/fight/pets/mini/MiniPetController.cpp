/*
 * Moves a companion along the trail of its ship and hands its gun the damage and attack speed that
 * it is given. Install comes first, as it sets the host, element and gun; StartAttack then begins
 * the trail, OnFrame extends and follows it, and StopAttack empties it.
 */
#include "game/fight/pets/mini/MiniPetController.h"

#include "engine/motion/Smooth.h"
#include "game/catalogue/guns/InElement.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(MiniPetController) { AUTHORED(effDiePrefab, deltaMove); }

void MiniPetController::Install(IMountController& ship, float damageOfGun, float atkSpeedOfGun,
                                Object& target, int distance) {
    if (isInstalled) return;
    isInstalled = true;
    host = &ship;
    element = ship.element;
    SetUpFollow(target);
    distanceToTarget = distance;
    ShowInElement(GetObject(), element);
    Gun()->SetElementOfBullet(element);
    Gun()->Install(&ship, 1);
    Gun()->SetBasic(GunValue::attackSpeed, atkSpeedOfGun);
    SetDamageFromHostAgain(damageOfGun);
}

void MiniPetController::SetDamageFromHostAgain(float damage) {
    Gun()->SetPartOfDamage(damage);
    Gun()->SetInfoAgain();
}

// ---- with its ship

void MiniPetController::StartAttack() {
    // A start without a stop before it keeps the trail that is already there.
    if (!checksPath) way.Begin(host->Position());
    checksPath = true;
    IPetController::StartAttack();
}

void MiniPetController::StopAttack() {
    checksPath = false;
    way.Begin({});
    IPetController::StopAttack();
}

void MiniPetController::SelfDestruction() {
    EffectManager::CreateEffect(effDiePrefab, Position());
    GetObject().Destroy();
}

// ---- the way that it follows

void MiniPetController::OnFrame() {
    if (!host || !Slot()) return;
    if (checksPath) way.Fly(host->Position(), distanceToTarget, deltaMove);
    // Oldest must not be asked of an empty trail. With deltaMove 0.1 and distanceToTarget 5, a
    // full trail puts the goal at least half a unit of flight behind; a distance of 0 keeps the
    // trail empty and the pet at its slot.
    const Vec2 goal = way.IsEmpty() ? Slot()->Position() : way.Oldest();
    SetPosition(Smoothed(Position(), goal, velocity, 0.1f));
}

}  // namespace game
