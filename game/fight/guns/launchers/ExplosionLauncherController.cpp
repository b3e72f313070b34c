/*
 * Turns each bullet of a wave into an explosion, either at the locked target or at a spot ahead.
 * Subclasses can override CreateExplosion to change when and how it bursts.
 */
#include "game/fight/guns/launchers/ExplosionLauncherController.h"

#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

DESCRIBE(ExplosionLauncherController) { AUTHORED(explodeAtTarget); }

bool ExplosionLauncherController::IsReady() {
    if (!explodeAtTarget) return true;
    FindTarget();
    return targetLocked && targetLocked->IsActive();
}

void ExplosionLauncherController::FireBullet(int, int index) {
    if (!explodeAtTarget) {
        // Each index reaches one full range further: with a range of 4, indices 0, 1 and 2 get
        // destinations 4, 8 and 12 units ahead.
        const float range = CurrentRangeShot() * static_cast<float>(index + 1);
        return CreateExplosion(Position(), Position() + Direction(GetObject().Angle()) * range);
    }
    if (targetLocked) CreateExplosion(targetLocked->Position(), targetLocked->Position());
}

void ExplosionLauncherController::CreateExplosion(Vec2 position, Vec2 destination) {
    ExplosionManager::CreateExplosionByLauncher(*this, CurrentBulletPrefab(), position, destination,
                                                parentOfBullet.Get());
}

}  // namespace game
