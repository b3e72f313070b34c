/*
 * Lets a skill kill a part outright, while other shots go the usual way through the base class.
 */
#include "game/bosses/base/BossPartController.h"

#include "game/guns/bullets/IBulletInfo.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(BossPartController) { AUTHORED(stopsShots); }

void BossPartController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    if (!CanBeHarmed()) return;
    if (!canBeDamaged || shot.style != IBulletInfo::BulletStyle::skill)
        return IBossUnderlingController::SetUpHit(shot, posOfHit);
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
    SetUpDie();
}

// With stopsShots the part still takes the hit but loses no hit points.
void BossPartController::TakeDamage(IBulletInfo* from, float hpLost) {
    if (!stopsShots) IBossUnderlingController::TakeDamage(from, hpLost);
}

void BossPartController::DestroyEnemy() {
    if (!isInstalled) return;
    // Listeners hear of it before the base class cleans up, and are then dropped, so a pooled part
    // doesn't call them in its next life.
    onGone();
    onGone.Clear();
    IBossUnderlingController::DestroyEnemy();
}

}  // namespace game
