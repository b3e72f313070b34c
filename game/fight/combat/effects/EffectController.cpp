/*
 * Ages in game time and, with autoDestroy, ends once its time is reached.
 */
#include "game/fight/combat/effects/EffectController.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(EffectController) { AUTHORED(autoDestroy, selfDestructionTime); }

void EffectController::SetFollow(Object& target, Vec2 localPos) {
    if (followed || !IsActive()) return;
    followed = &target;
    beside = localPos;
}

void EffectController::OnFrame() {
    // If the one it follows is gone, it stays at the last place and still ages.
    if (followed && followed->IsActive()) SetPosition(followed->Position() + beside);
    age += World::Current().time.delta;
    if (autoDestroy && age >= selfDestructionTime) OnTimeOver();
}

}  // namespace game
