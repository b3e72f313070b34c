/*
 * Fires a chain of lightning: one beam from the gun to its locked target, then one from each
 * struck enemy to the next. IsReady looks for the target that FireBullet uses.
 */
#include "game/guns/lightning/GunLightningController.h"

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/guns/lightning/LightningBeamController.h"

namespace game {

DESCRIBE(GunLightningController) {
    AUTHORED(numberOfLinks, radiusOfLink, widthLightning, layerMaskOfTarget, isSuperShot);
}

bool GunLightningController::IsReady() {
    FindTarget();
    return targetLocked && targetLocked->IsActive();
}

void GunLightningController::FireBullet(int, int) {
    if (!targetLocked) return;
    std::vector<Spawned<Object>> struck{targetLocked};
    Object* last = targetLocked.Get();
    CreateBeam(GetObject(), *last);
    // The first beam counts as a link: with numberOfLinks 4, three more enemies are asked for. The
    // search runs once, around the first target, though last moves on; struck names that target as
    // already hit.
    for (Object* next : FindTargetController::FindListEnemiesInArea(last->Position(), numberOfLinks - 1,
                                                                    radiusOfLink, struck)) {
        CreateBeam(*last, *next);
        last = next;
    }
}

void GunLightningController::CreateBeam(Object& from, Object& to) {
    Pool& pool = Pool::Named(isGunOfEnemy ? PoolName::bulletsOfEnemy : PoolName::bulletsOfPlayer);
    auto& beam =
        pool.Take(CurrentBulletPrefab(), Position(), GetObject().Angle()).Get<LightningBeamController>();
    beam.Install(*this, to.Position(), CurrentRangeShot(), widthLightning, layerMaskOfTarget);
    beam.bulletInfo.style =
        isSuperShot ? IBulletInfo::BulletStyle::SuperShot : IBulletInfo::BulletStyle::lightning;
    beam.SetUpLightning(&from, &to);
}

}  // namespace game
