/*
 * Ends a flame that touches a special skill and counts it as a destroyed bullet; other contacts
 * are ignored here.
 */
#include "game/bosses/candleking/FallingFlame.h"

#include "game/core/Names.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(FallingFlame) {}

void FallingFlame::OnContactEnter(Collider&, Collider& other) {
    if (other.Tag() != Tag::skill) return;
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
    SelfDestruction();
}

}  // namespace game
