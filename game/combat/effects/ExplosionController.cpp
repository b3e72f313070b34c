/*
 * Takes an explosion from its pool and lets it strike with the data of a shot. That data is filled
 * in before SetUpExplode() starts the sound and the timer.
 */
#include "game/combat/effects/ExplosionController.h"

#include "engine/scene/Pool.h"
#include "game/combat/effects/EffectManager.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(ExplosionController) { AUTHORED(soundSfx, autoDestroy, timeToSelfDestruction, effectHit); }

void ExplosionController::SetUpExplode() {
    if (!soundSfx.empty()) AudioManager::PlaySound(soundSfx);
    // Without autoDestroy no timer runs, and the explosion stays until somebody else ends it.
    if (autoDestroy) After(timeToSelfDestruction, [this] { SelfDestruction(); });
}

void ExplosionController::AddEffectHit(IBulletInfo&, Object* target, Vec2) {
    if (target) EffectManager::CreateEffect(effectHit, target->Position());
}

ExplosionController* ExplosionManager::CreateExplosion(TemplateRef explosion, Vec2 position,
                                                       const IBulletInfo* shot, Object* parent, float scale) {
    if (!explosion) return nullptr;
    Object& made = Pool::Named(PoolName::explosion).Take(explosion, position, 0, parent);
    made.SetLocalScale(scale);
    auto& controller = made.Get<ExplosionController>();
    if (shot) {
        controller.bulletInfo.Init(*shot, &controller);
        // Here the copy departs from its shot: it can't explode, so that one explosion doesn't set
        // off the next, and it penetrates, so that the first one touched doesn't use it up.
        controller.bulletInfo.canExplode = controller.bulletInfo.damagedBeforeExploding = false;
        controller.bulletInfo.canPenetrated = true;
    }
    controller.SetUpExplode();
    return &controller;
}

}  // namespace game
