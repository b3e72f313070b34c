/*
 * Looks for a target before the gun reports itself ready and again before each bullet, then hands
 * that target to the bullet. Aim decides whether the locked target still serves; the other methods
 * read targetLocked after it.
 */
#include "game/fight/guns/patterns/GunPursueController.h"

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(GunPursueController) { AUTHORED(hasLockedTarget, shotWithoutTarget); }

void GunPursueController::Aim() {
    // With hasLockedTarget off this searches on each call, so bullets of one wave can end up after
    // different targets.
    if (!hasLockedTarget || !targetLocked || !targetLocked->IsActive()) FindTarget();
}

bool GunPursueController::IsReady() {
    Aim();
    return shotWithoutTarget || (targetLocked && targetLocked->IsActive());
}

void GunPursueController::FireBullet(int wave, int index) {
    Aim();
    if (orientate && targetLocked && targetLocked->IsActive())
        GetObject().SetAngle(AngleOf(targetLocked->Position() - Position()));
    BulletController& bullet = CreateBullet(wave, PlaceAbreast(index), GetObject().Angle());
    if (bullet.rotSpeed > 0) bullet.rotSpeed *= speedOfBulletMultiplierByLevel;
    // The target can be null here, as shotWithoutTarget lets the gun fire when none was found.
    bullet.SetUpFollow(targetLocked.Get());
}

void GunPursueController::ChangeCurrentTarget(Object* newTarget) {
    for (const Spawned<IBulletController>& saved : SavedBullets())
        if (auto* bullet = dynamic_cast<BulletController*>(saved.Get())) bullet->SetupChangeTarget(newTarget);
}

}  // namespace game
