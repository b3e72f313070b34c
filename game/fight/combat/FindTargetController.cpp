/*
 * Measures candidates one by one and keeps the best so far. FindTarget picks the kind from
 * targetType; enemies, items and decoys all go through Nearest, so distance, presence and view are
 * judged alike, while the ship needs only to be active. KeepLocked repeats this frame by frame and
 * holds on to one target until it is gone. Without a current GamePlayManager the searches end with
 * null.
 */
#include "game/fight/combat/FindTargetController.h"

#include <limits>

#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/pets/PuppetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PlayerManager.h"

namespace game {

DESCRIBE(FindTargetController) { AUTHORED(targetType, lockTargetOnAwake); }

namespace {

constexpr float anywhere = std::numeric_limits<float>::max();

// The nearest of all that it is shown, as long as they are there and seen; of equally near ones the first.
struct Nearest {
    Vec2 to;
    float least;  // distance, squared
    Object* found = nullptr;

    // Before anything is found, one exactly at the limit still counts; afterwards an equal one
    // loses to the first. With a limit of 4, something 2 units away is taken, and a second one at
    // 2 units is not.
    void Look(Object& one, Vec2 centre, Vec2 size) {
        const float distance = (one.Position() - to).LengthSquared();
        if (distance > least || (found && distance == least)) return;
        if (!one.IsActive() || IsOutOfBattle(centre, size)) return;
        found = &one;
        least = distance;
    }
};

Object* FindItem(const ItemContainerController& container, Vec2 nearestTo) {
    Nearest nearest{nearestTo, anywhere};
    for (const Spawned<ItemController>& item : container.items)
        if (item) nearest.Look(item->GetObject(), item->Position(), {1, 1});
    return nearest.found;
}

Object* FindPuppet(const GamePlayManager& run, Vec2 nearestTo) {
    Nearest nearest{nearestTo, anywhere};
    if (const PlayerManager* team = run.playerManager.Get())
        for (const Spawned<PuppetController>& puppet : team->listPuppet)
            if (puppet) nearest.Look(puppet->GetObject(), puppet->Position(), puppet->Size());
    return nearest.found;
}

}  // namespace

Object* FindTargetController::FindTarget() const {
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run) return nullptr;
    switch (targetType) {
        case TargetType::player:
            return FindPlayerOrDecoy(Position());
        case TargetType::enemy:
            return FindEnemyInArea(Position(), anywhere);
        case TargetType::gold:
            return FindItem(run->itemGoldContainer, Position());
        case TargetType::powerUp:
            return FindItem(run->powerUpContainer, Position());
    }
    return nullptr;
}

Object* FindTargetController::FindPlayer() {
    const GamePlayManager* run = GamePlayManager::Current();
    return run && run->ship && run->ship->IsActive() ? &run->ship->GetObject() : nullptr;
}

Object* FindTargetController::FindPlayerOrDecoy(Vec2 from) {
    const GamePlayManager* run = GamePlayManager::Current();
    Object* puppet = run ? FindPuppet(*run, from) : nullptr;
    // A decoy that is seen goes before the ship, even if the ship is nearer.
    return puppet ? puppet : FindPlayer();
}

Object* FindTargetController::FindEnemyInArea(Vec2 position, float radius,
                                              std::span<const Spawned<Object>> except) {
    // Distances are compared squared, so a radius of 3 becomes 9. The largest float stays as it
    // is, since its square would overflow.
    Nearest nearest{position, radius < anywhere ? radius * radius : anywhere};
    if (const GamePlayManager* run = GamePlayManager::Current())
        for (const Ref<IEnemyController>& enemy : run->enemyContainer.listEnemies)
            if (enemy && !std::ranges::count(except, &enemy->GetObject(), &Spawned<Object>::Get))
                nearest.Look(enemy->GetObject(), enemy->BodyCentre(), enemy->bodyCharInfo.sizeOnCamera);
    return nearest.found;
}

std::vector<Object*> FindTargetController::FindListEnemiesInArea(Vec2 start, int num, float radius,
                                                                 std::vector<Spawned<Object>>& except) {
    std::vector<Object*> chain;
    for (int i = 0; i < num; ++i) {
        // The exceptions grow with each find, so no enemy comes twice. With a radius of 2 and
        // enemies 1, 2.5 and 5 units along a line from the start, the chain takes two and ends:
        // the third is 2.5 from the second.
        Object* next = FindEnemyInArea(start, radius, except);
        if (!next) break;
        chain.push_back(next);
        except.emplace_back(next);
        start = next->Position();
    }
    return chain;
}

void FindTargetController::OnEnabled() {
    if (lockTargetOnAwake) SetUpAutoLockTarget();
}

void FindTargetController::SetUpAutoLockTarget() {
    // A second call must not start another routine beside the first.
    if (!locking) locking = StartRoutine(KeepLocked());
}

Routine FindTargetController::KeepLocked() {
    for (;; co_await NextFrame()) {
        // A nearer candidate does not replace the locked one. Once that is lost, the lock stays
        // empty until the next frame searches anew.
        if (!targetLocked)
            targetLocked = FindTarget();
        else if (!targetLocked->IsActive() || IsOutOfBattle(targetLocked->Position(), {1, 1}))
            targetLocked = nullptr;
    }
}

}  // namespace game
