/*
 * Decides what harms a part of a boss and how it goes. A skill breaks it through SetUpDie, other
 * hits go on to the base class, and DestroyEnemy tells the listeners of onGone before the base
 * class does its share.
 */
#include "game/fight/bosses/base/BossPartController.h"

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(BossPartController) { AUTHORED(stopsShots); }

void BossPartController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    if (!CanBeHarmed()) return;
    // While it can't be damaged, even a skill is passed on like an ordinary hit.
    if (!canBeDamaged || shot.style != IBulletInfo::BulletStyle::skill)
        return IBossUnderlingController::SetUpHit(shot, posOfHit);
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
    SetUpDie();
}

void BossPartController::TakeDamage(IBulletInfo* from, float hpLost) {
    if (!stopsShots) IBossUnderlingController::TakeDamage(from, hpLost);
}

Routine BossPartController::WatchView(float margin) {
    for (;; co_await NextFrame()) {
        const Rect view = BattleArea().Grown(margin);
        const Vec2 at = Position();
        if (at.x < view.min.x || at.x > view.max.x || at.y < view.min.y) break;
    }
    DestroyEnemy();
}

void BossPartController::DestroyEnemy() {
    if (!isInstalled) return;
    onGone();
    // Otherwise the listeners of this use would also hear of the next one out of the pool.
    onGone.Clear();
    IBossUnderlingController::DestroyEnemy();
}

}  // namespace game
