/*
 * Install sets the time after which the ice starts to crack; OnTimeOver then plays the clip and
 * its sound.
 */
#include "game/fight/combat/effects/EffectFreezeAuraController.h"

#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(EffectFreezeAuraController) {
    AUTHORED(myAnimator);
    OPERATIONS(SelfDestruction);
}

void EffectFreezeAuraController::Install(float freezeTime, float size) {
    if (isInstalled) return;
    constexpr float cracking = 0.5f;
    isInstalled = autoDestroy = true;
    // Cracking starts half a second early: a freeze of 2 seconds cracks at 1.5.
    selfDestructionTime = freezeTime - cracking;
    GetObject().SetLocalScale(size);
    AudioManager::PlaySound("freezeStart");
}

void EffectFreezeAuraController::OnTimeOver() {
    // Stops OnFrame from calling this every frame; the check below covers a forced end while the
    // clip is playing.
    autoDestroy = false;
    if (myAnimator->IsPlaying("Disappear")) return;
    myAnimator->Trigger("Disappear");
    After(0.4f, [] { AudioManager::PlaySound("freezeFinish"); });  // when it breaks
}

void EffectFreezeAuraController::OnReturned() {
    EffectController::OnReturned();
    isInstalled = autoDestroy = false;
}

}  // namespace game
