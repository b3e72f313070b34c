/*
 * Holds a freeze effect until shortly before the freeze is over, then has the animator play its
 * end. The waiting routine doesn't return the object itself; SelfDestruction is offered as an
 * operation for that.
 */
#include "game/combat/EffectFreezeAuraController.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(EffectFreezeAuraController) {
    AUTHORED(myAnimator, sizeDefault);
    OPERATIONS(SelfDestruction);
}

void EffectFreezeAuraController::Install(float freezeTime, float size) {
    if (isInstalled) return;
    isInstalled = true;
    forcedToDisappear = false;
    selfDestructionTime = freezeTime;
    GetObject().SetLocalScale(size);
    StartRoutine(DoActionWaitToDisappear());
}

Routine EffectFreezeAuraController::DoActionWaitToDisappear() {
    constexpr float cracking = 0.5f;
    // A freezeTime of 2 brings the trigger after about 1.5 seconds; one of 0.5 or less skips the
    // loop altogether.
    for (float time = 0; !forcedToDisappear && time < selfDestructionTime - cracking;) {
        co_await NextFrame();
        time += World::Current().time.delta;
    }
    myAnimator->Trigger("Disappear");
}

void EffectFreezeAuraController::OnReturned() {
    EffectController::OnReturned();
    GetObject().SetLocalScale(sizeDefault);
    isInstalled = false;
}

}  // namespace game
