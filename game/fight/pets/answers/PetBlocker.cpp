/*
 * Lets a pet stop enemy shots and answer a touch with a burst of its gun. Contacts with bodies
 * arrive through Touch and particle hits come in directly; both can start the burst in
 * SetUpShotAndStartCharge and hand the shot to Block. isCharging stands between the two: while it
 * is set, shots are still blocked but no further burst begins. SetReady changes that flag together
 * with the idle and charge auras.
 */
#include "game/fight/pets/answers/PetBlocker.h"

#include "engine/contact/Collider.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/guns/patterns/GunSpiralController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(PetBlocker) {
    AUTHORED(basicTimeCharge, effHit, myIdleAura, myChargeAura, myChargeFinishAura, eatsBullets);
}

// A spiral turns outwards: the one on the left as it is written, the other as its mirror image.
void PetBlocker::Arm() {
    auto* spiral = dynamic_cast<GunSpiralController*>(Gun());
    if (!spiral) return;
    // Kept from the first call, because degreeStart is overwritten below. With 30 written, the
    // right side gets 330; arming again starts from 30 once more instead of mirroring 330 back to
    // 30.
    if (!degreeOnLeft) degreeOnLeft = spiral->degreeStart;
    const GamePlayManager* run = GamePlayManager::Current();
    const IMountController* ship = run ? run->Ship() : nullptr;
    const bool isOnLeft = ship && ship->slotPetOnLeft && Slot() == ship->slotPetOnLeft.Get();
    spiral->styteRotate = isOnLeft ? StyteRotate::clockwise : StyteRotate::counter_Clockwise;
    spiral->degreeStart = isOnLeft ? *degreeOnLeft : 360 - *degreeOnLeft;
}

void PetBlocker::StartAttack() { myIdleAura->SetActive(!isCharging); }

void PetBlocker::StopAttack() {
    IPetController::StopAttack();
    SetReady(true);
    // Has to follow SetReady(true), which switches this aura on.
    myIdleAura->SetActive(false);
}

// ---- what touches it

void PetBlocker::OnContactEnter(Collider& own, Collider& other) {
    IPetController::OnContactEnter(own, other);
    Touch(other);
}

void PetBlocker::OnContactStay(Collider&, Collider& other) {
    // Something that stays in contact can set off the next burst once the charge is over. The step
    // check drops a stay in a step where a contact has already been dealt with.
    if (IsFlying() && World::Current().time.steps != stepOfLastContact) Touch(other);
}

void PetBlocker::Touch(Collider& other) {
    static const Symbol enemy = Tag::enemy, bullet = Tag::bulletOfEnemy, explosion = Tag::explosion;
    const Symbol tag = other.Tag();
    // Filtered before the step is noted, so that a contact with anything else doesn't use up the
    // step.
    if (!isInstalled || (tag != enemy && tag != bullet && tag != explosion)) return;
    stepOfLastContact = World::Current().time.steps;
    SetUpShotAndStartCharge();
    // An enemy's own body may carry no bullet; it still sets off the burst, but there is nothing
    // to block.
    if (auto* carrier = other.FindOwner<IBulletController>()) Block(carrier->bulletInfo);
}

void PetBlocker::OnParticleTriggerEnter2D(ParticleSystemCollider& hit) {
    if (!isInstalled) return;
    if (IsFlying()) SetUpShotAndStartCharge();
    Block(hit.bulletInfo);
}

void PetBlocker::Block(IBulletInfo& shot) const {
    if (!shot.canPenetrated) shot.SelfDestruction();
    GamePlayManager* run = GamePlayManager::Current();
    // A partner's pet stops shots as well, but leaves the counters of the run alone.
    if (!run || (host && host->isPartner)) return;
    if (eatsBullets) ++run->collectionInfo.antabaEatBulletCount;
    ++run->collectionInfo.numBulletsDestroyed;
}

// ---- its answer

void PetBlocker::SetUpShotAndStartCharge() {
    if (IsSilent() || isCharging) return;
    EffectManager::CreateEffect(effHit, Position());
    // Sets isCharging before the routine starts, so a second contact in the same step is already
    // refused.
    SetReady(false);
    Gun()->SetUpShot();
    StartRoutine(DoActionCharge());
}

Routine PetBlocker::DoActionCharge() {
    co_await Seconds(basicTimeCharge);
    SetReady(true);
    myChargeFinishAura->Play();
}

void PetBlocker::SetReady(bool ready) {
    isCharging = !ready;
    myIdleAura->SetActive(ready);
    ready ? myChargeAura->Stop() : myChargeAura->Play();
}

}  // namespace game
