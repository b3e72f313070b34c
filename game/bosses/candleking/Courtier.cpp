/*
 * Puts an underling out at the first hit by a special skill, leaves other hits to the base, and
 * tells its listeners before it is destroyed.
 */
#include "game/bosses/candleking/Courtier.h"

#include "game/guns/bullets/IBulletInfo.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(Courtier) {}

void Courtier::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    if (!CanBeHarmed()) return;
    if (shot.style != IBulletInfo::BulletStyle::skill)
        return IBossUnderlingController::SetUpHit(shot, posOfHit);
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
    SetUpDie();
}

void Courtier::DestroyEnemy() {
    if (!isInstalled) return;
    onGone();
    // Dropped after the call, so that no listener hears from a later use.
    onGone.Clear();
    IBossUnderlingController::DestroyEnemy();
}

}  // namespace game
