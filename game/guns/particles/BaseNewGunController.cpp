/*
 * Raises the gun level by level; at the last one, a further raise of an active gun starts its
 * super level, or starts it afresh. EndSuperLevel is the common way out, for time run out, a
 * restart or a disabled gun.
 */
#include "game/guns/particles/BaseNewGunController.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(BaseNewGunController) {}

void BaseNewGunController::IncreaseLevel() {
    if (currentLevel + 1 < TotalNormalLevel()) {
        ++currentLevel;
        return SetUpGunLevel();
    }
    currentLevel = TotalNormalLevel() - 1;
    if (!IsActive()) return;
    // The old routine has to stop first, or its timer would end the new super level early.
    superLevel.Stop();
    EndSuperLevel();
    superLevel = StartRoutine(SuperLevel());
}

Routine BaseNewGunController::SuperLevel() {
    shotState = ShotState::SUPER_LEVEL;
    superLevelTimeTotal = SetUpSuperLevel();
    for (superLevelTime = 0; superLevelTime < superLevelTimeTotal;
         superLevelTime += World::Current().time.delta)
        co_await NextFrame();
    EndSuperLevel();
}

void BaseNewGunController::EndSuperLevel() {
    if (shotState != ShotState::SUPER_LEVEL) return;
    shotState = ShotState::NORMAL;
    SetUpGunLevel();
}

void BaseNewGunController::OnDisabled() { EndSuperLevel(); }

}  // namespace game
