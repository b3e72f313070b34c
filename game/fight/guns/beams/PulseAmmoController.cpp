/*
 * Strikes enemies that stay in its collider, at intervals. Arm fills the shot and turns the
 * collider on, OnContactStay strikes and notes the time for each collider, and Disarm turns it off
 * and resets the bullet without giving its object back.
 */
#include "game/fight/guns/beams/PulseAmmoController.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

DESCRIBE(PulseAmmoController) {
    AUTHORED(mainCollider, secondsBetweenStrikes);
    NEEDS_RUN();
}

void PulseAmmoController::OnCreated() {
    // Style and penetration are set before the base method runs, as that saves the kind which
    // Install puts back.
    bulletInfo.style = IBulletInfo::BulletStyle::Laser;
    bulletInfo.canPenetrated = true;
    BulletController::OnCreated();
    mainCollider->SetEnabled(false);
}

void PulseAmmoController::SetStriking(bool on) {
    mainCollider->SetEnabled(on);
    if (!on) lastHits.clear();
}

void PulseAmmoController::Arm(IGunController& gun) {
    Install(gun, Position());
    SetStriking(true);
}

void PulseAmmoController::Disarm() {
    SetStriking(false);
    if (isInstalled) OnReturned();
}

void PulseAmmoController::Refill(IGunController& gun) {
    // Install does nothing on an installed bullet, so the shot is filled directly.
    if (isInstalled) bulletInfo.Init(gun, this);
}

void PulseAmmoController::OnContactStay(Collider&, Collider& other) {
    static const Symbol struck = Tag::enemy;
    if (other.Tag() != struck) return;
    auto* enemy = other.FindOwner<IEnemyController>();
    if (!enemy || !enemy->canBeDamaged) return;
    const double now = World::Current().time.now;
    auto last = std::ranges::find_if(lastHits, [&](const Hit& hit) { return hit.on == &other; });
    // A collider that is new is struck at once. With 0.1 seconds between strikes and a step of
    // 0.02, the next is due from 0.09 on.
    if (last == lastHits.end())
        last = lastHits.insert(last, {&other, now});
    else if (now - last->at < secondsBetweenStrikes - FrameTime::step / 2)  // the nearest step to it
        return;
    last->at = now;
    IBulletInfo strike = bulletInfo;  // each rolls for itself, and isn't stronger for those before it
    enemy->SetUpHit(strike, mainCollider->GetObject().Position());
}

}  // namespace game
