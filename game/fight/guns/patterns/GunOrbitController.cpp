/*
 * Sends out harmless carriers; when one touches an enemy, OnTouchEnemy replaces it with a bullet
 * of the current level, which joins the holder on that enemy.
 */
#include "game/fight/guns/patterns/GunOrbitController.h"

#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/clinging/BulletOrbitController.h"

namespace game {

DESCRIBE(GunOrbitController) { AUTHORED(HarmlessBulletPrefab, bulletRotationSpeed); }

void GunOrbitController::FireBullet(int wave, int index) {
    CreateBullet(HarmlessBulletPrefab, index + numerOfBulletPerWave * wave, PlaceAbreast(index),
                 GetObject().Angle())
        .SetUpMove(easing);
}

void GunOrbitController::OnTouchEnemy(BulletController& carrier, IEnemyController& enemy) {
    const TemplateRef prefab = CurrentBulletPrefab();
    // The limit is read from the prefab, so nothing is created for an enemy that is full.
    const auto* kind = prefab ? prefab->Find<BulletOrbitController>() : nullptr;
    if (!kind) return;
    auto* holder = enemy.GetObject().Find<OrbitBulletsHolder>();
    // The holder is added at the first touch and then shared by all bullets on this enemy.
    if (!holder) holder = &enemy.GetObject().Add<OrbitBulletsHolder>();
    if (holder->OfKind(*kind).size() >= kind->MostOnOneEnemy()) return;

    // Taken before the carrier destroys itself, as the planted bullet starts there.
    const Vec2 from = carrier.Position();
    ++carrier.bulletInfo.countEnemyHit;  // no miss
    carrier.SelfDestruction();
    auto& planted = static_cast<BulletOrbitController&>(CreateBullet(prefab, 0, from, GetObject().Angle()));
    planted.GetObject().SetLocalScale(bulletScale);
    planted.Join(*holder, bulletRotationSpeed);
}

}  // namespace game
