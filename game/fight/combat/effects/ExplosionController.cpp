/*
 * Takes bursts from the explosion pool, fills them with the data of a shot and sets them off. Both
 * creating functions go the same way: take the object, fill its bulletInfo, let Spread change the
 * flags, then call SetUpExplode; the one for launchers goes on to SetUpMove. A burst ends through
 * SelfDestruction, which finishes the shot before it hands the object back, and its return clears
 * the data.
 */
#include "game/fight/combat/effects/ExplosionController.h"

#include "engine/scene/Pool.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

DESCRIBE(ExplosionController) { AUTHORED(soundSfx, autoDestroy, timeToSelfDestruction, effectHit); }

void ExplosionController::SetUpExplode() {
    if (!soundSfx.empty()) AudioManager::PlaySound(soundSfx);
    // The timer calls the virtual SelfDestruction, so a LingeringBlast shrinks first. Kinds that
    // end by their own routine or timer switch autoDestroy off.
    if (autoDestroy) After(timeToSelfDestruction, [this] { SelfDestruction(); });
}

void ExplosionController::SelfDestruction() {
    const Spawned<ExplosionController> self = this;
    if (!IsActive()) return;
    bulletInfo.Finish();
    if (self) GetObject().Return();  // unless who heard of the miss has taken it out again
}

void ExplosionController::AddEffectHit(IBulletInfo&, Object* target, Vec2) {
    if (target) EffectManager::CreateEffect(effectHit, target->Position());
}

static ExplosionController* Take(TemplateRef explosion, Vec2 position, Object* parent) {
    if (!explosion) return nullptr;
    return &Pool::Named(PoolName::explosion).Take(explosion, position, 0, parent).Get<ExplosionController>();
}

// It hurts everybody it touches, and nothing else bursts from it.
static void Spread(IBulletInfo& shot) {
    shot.canExplode = shot.damagedBeforeExploding = false;
    shot.canPenetrated = true;
}

ExplosionController* ExplosionManager::CreateExplosion(TemplateRef explosion, Vec2 position,
                                                       const IBulletInfo* shot, Object* parent, float scale) {
    ExplosionController* made = Take(explosion, position, parent);
    if (!made) return nullptr;
    // Set even for the default of 1, as a pooled object may still have the scale of its last use.
    made->GetObject().SetLocalScale(scale);
    if (shot) {
        const BulletKind::Reports reports = made->bulletInfo.reports;
        made->bulletInfo.Init(*shot, made);
        made->bulletInfo.reports = reports;  // that of a burst is its own
        // After Init, so that these flags have the last word over those of the shot.
        Spread(made->bulletInfo);
    }
    made->SetUpExplode();
    return made;
}

ExplosionController* ExplosionManager::CreateExplosionByLauncher(GunController& launcher,
                                                                 TemplateRef explosion, Vec2 position,
                                                                 Vec2 destination, Object* parent) {
    ExplosionController* made = Take(explosion, position, parent);
    if (!made) return nullptr;
    made->bulletInfo.Init(launcher, made);
    Spread(made->bulletInfo);
    made->bulletInfo.SetCritical();
    made->SetUpExplode();
    // Must follow SetUpExplode: a LingeringBlast without speed may end itself in here, and its
    // SelfDestruction does nothing until it is alight.
    made->SetUpMove(destination, launcher.CurrentSpeedOfBullet());
    return made;
}

}  // namespace game
