/*
 * Decides when a lightning gun may fire and takes its beams from the pool. IsReady holds back a
 * gun of width 0 and lets one that turns find and face a target first; FireBullet then installs a
 * beam, gives it its strength and shows it. The second class raises that strength with repeated
 * shots at the same target.
 */
#include "game/fight/guns/lightning/GunLightningController.h"

#include <algorithm>

#include "engine/scene/Pool.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/lightning/LightningBeamController.h"

namespace game {

DESCRIBE(GunLightningController) { AUTHORED(widthLightning, layerMaskOfTarget, isSuperShot); }
DESCRIBE(GunLightningType02Controller) {}

bool GunLightningController::IsReady() { return widthLightning != 0 && (!orientate || TurnToTarget()); }

// Without a target it looks for one as often as it would fire.
bool GunLightningController::TurnToTarget() {
    const double now = World::Current().time.now;
    if (now < looksAgainAt) return false;
    FindTarget();
    GetObject().SetAngle(HasTarget() ? AngleOf(targetLocked->Position() - Position()) : saveAngleZ);
    // Only a failed search sets the delay; as long as a target is found, each check searches and
    // turns anew.
    if (!HasTarget()) looksAgainAt = now + TimeDelayToShot();
    return HasTarget();
}

// Its flash moves along, as its beams do.
void GunLightningController::ShowShot() {
    PlaySfxShot();
    if (EffectController* flash = EffectManager::CreateEffect(effShot, Position()))
        flash->SetFollow(GetObject());
}

LightningBeamController& GunLightningController::CreateBeam(Vec2 from, float heading, float range,
                                                            Object* parent) {
    Pool& pool = Pool::Named(isGunOfEnemy ? PoolName::bulletsOfEnemy : PoolName::bulletsOfPlayer);
    auto& beam = pool.Take(CurrentBulletPrefab(), from, heading, parent).Get<LightningBeamController>();
    beam.Install(*this, from + Direction(heading) * range, range, widthLightning, layerMaskOfTarget);
    beam.bulletInfo.style =
        isSuperShot ? IBulletInfo::BulletStyle::SuperShot : IBulletInfo::BulletStyle::lightning;
    return beam;
}

void GunLightningController::FireBullet(int, int) {
    if (orientate && !HasTarget()) return;  // lost between two waves
    LightningBeamController& beam =
        CreateBeam(Position(), GetObject().Angle(), CurrentRangeShot(), &GetObject());
    // SetUpLightning reads the strength once, for damage and width, so it has to be set before.
    beam.SetStrength(Strength());
    beam.SetUpLightning(&GetObject(), orientate ? targetLocked.Get() : nullptr);
}

// ---- the longer, the stronger

void GunLightningType02Controller::BeginShot() {
    if (!orientate) return;
    // Shots at one target count 1, 2, 3; a change of target starts again at 1.
    const bool isSame = lastTarget && lastTarget.Get() == targetLocked.Get();
    shotsAtTarget = isSame ? shotsAtTarget + 1 : 1;
    lastTarget = targetLocked;
}

float GunLightningType02Controller::Strength() const {
    constexpr float steps = 5;
    // The third shot in a row gives 3/5 = 0.6, the fifth and later ones 1. A gun that does not
    // turn has full strength at once.
    return orientate ? std::min(static_cast<float>(shotsAtTarget), steps) / steps : 1;
}

}  // namespace game
