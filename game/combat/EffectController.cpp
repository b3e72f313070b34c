/*
 * Runs an effect's timed end and its following as routines of their own; the timer starts when the
 * effect is enabled, and only with autoDestroy.
 */
#include "game/combat/EffectController.h"

namespace game {

DESCRIBE(EffectController) { AUTHORED(autoDestroy, selfDestructionTime); }

void EffectController::OnEnabled() {
    if (autoDestroy) StartRoutine(DoActionAutoDestroy());
}

Routine EffectController::DoActionAutoDestroy() {
    co_await Seconds(selfDestructionTime);
    SelfDestruction();
}

Routine EffectController::SetFollow(Object& target, Vec2 localPos) {
    // A second call gets an empty routine, and the first target stays.
    if (following) return {};
    return following = StartRoutine(Follow(&target, localPos));
}

// Ends once the target is gone; while that is merely inactive, the effect waits where it is.
Routine EffectController::Follow(Spawned<Object> target, Vec2 localPos) {
    for (; target; co_await NextFrame())
        if (target->IsActive()) SetPosition(target->Position() + localPos);
}

}  // namespace game
