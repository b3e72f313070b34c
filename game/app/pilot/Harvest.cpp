/*
 * Kills enemies and gathers items without any play: a routine that wakes at a set interval deals
 * each active enemy its whole health as damage, while the frame step has the ship absorb what lies
 * in three item containers.
 */
#include "game/app/pilot/Harvest.h"

#include "game/fight/combat/items/ItemController.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(Harvest) {}

Routine Harvest::Reap() {
    for (;; co_await Seconds(every)) {
        const auto present = GamePlayManager::Current()->enemyContainer.listEnemies;  // some are gone at once
        for (const Ref<IEnemyController>& enemy : present) {
            if (!enemy || !enemy->IsActive()) continue;
            enemy->TakeDamage(nullptr, enemy->hp);
            if (enemy->hp <= 0) enemy->SetUpDie();
        }
    }
}

void Harvest::OnFrame() {
    GamePlayManager& run = *GamePlayManager::Current();
    // The items need a ship to fly to, so without one they stay.
    if (!run.ship) return;
    for (auto* container : {&run.itemContainer, &run.itemGoldContainer, &run.powerUpContainer})
        for (const auto& item : container->items)
            if (item) item->SetUpAbsorbed(run.ship->GetObject());
}

}  // namespace game
