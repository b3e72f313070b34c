/*
 * Ends a boss's bullet with its puff when it leaves the battle or meets a skill; both ways lead
 * through SelfDestruction.
 */
#include "game/fight/bosses/base/BossBulletController.h"

#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(BossBulletController) { AUTHORED(puff); }

void BossBulletController::SelfDestruction() {
    // A bullet that is already gone leaves no second puff.
    if (!IsActive()) return;
    EffectManager::CreateEffect(puff, Position());
    BulletController::SelfDestruction();
}

Routine BossBulletController::WatchView() {
    while (!IsOutOfBattle(Position(), bodyInfo.sizeOnCamera)) co_await NextStep();
    SelfDestruction();
}

void BossBulletController::OnContactEnter(Collider&, Collider& other) {
    if (other.Tag() != Tag::skill) return;
    // Bullets that fly out of view aren't counted, as WatchView goes past this.
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
    SelfDestruction();
}

}  // namespace game
