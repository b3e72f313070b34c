/*
 * Ends the bullet when a skill touches it and counts it for the run, if there is one. Other
 * contacts do nothing, as the base class isn't asked.
 */
#include "game/bosses/base/BossBulletController.h"

#include "game/core/Names.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(BossBulletController) {}

void BossBulletController::OnContactEnter(Collider&, Collider& other) {
    if (other.Tag() != Tag::skill) return;
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
    SelfDestruction();
}

}  // namespace game
