/*
 * Picks a target, either the active ship or the nearest enemy in the battle area, and can hold on
 * to it with a routine that checks it each frame. Ship and enemies both come from the current run,
 * so without a run there is no target.
 */
#include "game/combat/FindTargetController.h"

#include <limits>
#include <span>

#include "game/combat/BattleArea.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(FindTargetController) { AUTHORED(targetType, lockTargetOnAwake); }

Object* FindTargetController::FindTarget() const {
    if (targetType == TargetType::enemy)
        return FindEnemyInArea(Position(), std::numeric_limits<float>::max());
    const GamePlayManager* run = GamePlayManager::Current();
    return run && run->ship && run->ship->IsActive() ? &run->ship->GetObject() : nullptr;
}

Object* FindTargetController::FindEnemyInArea(Vec2 position, float radius,
                                              std::span<const Spawned<Object>> except) {
    Object* nearest = nullptr;
    // Distances are compared as squares, which spares the roots. FindTarget() passes the largest
    // float for "no limit", and its square would overflow, so such a radius becomes the maximum
    // itself.
    float least = radius < 1e18f ? radius * radius : std::numeric_limits<float>::max();
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run) return nullptr;
    for (const Ref<IEnemyController>& enemy : run->enemyContainer.listEnemies) {
        if (!enemy || !enemy->IsActive()) continue;
        const float distance = (enemy->Position() - position).LengthSquared();
        // An enemy exactly on the radius still counts: with a radius of 2, least is 4 and one at
        // distance 2 is taken. Among equally near ones the first in the list wins.
        if (distance > least || (nearest && distance == least)) continue;
        if (std::ranges::find(except, &enemy->GetObject(), &Spawned<Object>::Get) != except.end()) continue;
        if (IsOutOfBattle(enemy->BodyCentre(), enemy->bodyCharInfo.sizeOnCamera)) continue;
        nearest = &enemy->GetObject();
        // Shrinks only after all checks, so an excepted or unseen enemy never hides one that is
        // farther away.
        least = distance;
    }
    return nearest;
}

void FindTargetController::OnEnabled() {
    if (lockTargetOnAwake) SetUpAutoLockTarget();
}

void FindTargetController::SetUpAutoLockTarget() {
    if (!locking) locking = StartRoutine(KeepLocked());
}

Routine FindTargetController::KeepLocked() {
    // Letting go and searching take separate frames: after a target has left the battle,
    // TargetLocked() is null until the next frame's search.
    for (;; co_await NextFrame()) {
        if (!targetLocked)
            targetLocked = FindTarget();
        else if (!targetLocked->IsActive() || IsOutOfBattle(targetLocked->Position(), {1, 1}))
            targetLocked = nullptr;
    }
}

}  // namespace game
