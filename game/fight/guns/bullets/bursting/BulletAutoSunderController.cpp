/*
 * A strike replaces the bullet's further strikes with a fan of pieces, made from the current
 * bullet of the gun that fired it. Each piece inherits the split count, which ends the chain, and
 * the list of enemies already struck, which CanStrike refuses until OnContactExit takes them off.
 * OnReturned clears all three states for reuse from the pool.
 */
#include "game/fight/guns/bullets/bursting/BulletAutoSunderController.h"

#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/bursting/Pieces.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

DESCRIBE(BulletAutoSunderController) { AUTHORED(numBulletClone, dDegreeSunder, maxTimeSunder); }

bool BulletAutoSunderController::CanStrike(const IEnemyController& enemy) const {
    return !hasStruck && !std::ranges::count(lastEnemies, &enemy.GetObject(), &Spawned<Object>::Get);
}

void BulletAutoSunderController::OnEnemyHit(IBulletInfo& shot, Object& struck) {
    // The flag is set even when no split follows. With a maximum of 2, the first shot (0) and its
    // pieces (1) split, and the pieces of those (2) do not.
    if (std::exchange(hasStruck, true) || countTimeSunder >= maxTimeSunder) return;
    const auto* gun = dynamic_cast<const GunController*>(shot.whichGun.Get());
    if (!gun) return;
    ++countTimeSunder;
    lastEnemies.emplace_back(&struck);
    // Centres the fan on the heading: 3 pieces 20 degrees apart start at +20 and go on to 0 and
    // -20.
    const float first =
        Compass().Angle() + static_cast<float>(dDegreeSunder * std::max(numBulletClone - 1, 0) / 2);
    for (int i = 0; i < numBulletClone; ++i) {
        // The gun's current bullet must be of this class, or the reference cast throws.
        auto& piece = dynamic_cast<BulletAutoSunderController&>(
            MakePiece(*this, shot, gun->CurrentBulletPrefab(), first - static_cast<float>(i * dDegreeSunder),
                      gun->CurrentRangeShot()));
        piece.bulletInfo.hasSetCritical = false;
        piece.countTimeSunder = countTimeSunder;
        piece.lastEnemies = lastEnemies;
        piece.SetUpMove();
    }
}

void BulletAutoSunderController::OnContactExit(Collider&, Collider& other) {
    // Entries whose enemy no longer exists are dropped along the way.
    if (const auto* left = other.FindOwner<IEnemyController>())
        std::erase_if(lastEnemies,
                      [&](const auto& struck) { return !struck || struck == &left->GetObject(); });
}

void BulletAutoSunderController::OnReturned() {
    BulletController::OnReturned();
    countTimeSunder = 0;
    hasStruck = false;
    lastEnemies.clear();
}

}  // namespace game
