/*
 * Each call of Drop draws once against the rate and, on success, creates an item from the enemy's
 * own list, thrown upwards.
 */
#include "game/fight/enemies/monsters/DropsWhenHit.h"

#include "game/fight/combat/items/ItemManager.h"

namespace game {

DESCRIBE(DropsWhenHit) {
    AUTHORED(enemy, itemDropRateWhenHit);
    OPERATIONS(Drop);
    NEEDS_RUN();
}

void DropsWhenHit::Drop() {
    Random& random = Chance();
    // With >=, a rate of 0 drops nothing even on a draw of 0.
    if (random.Share() >= itemDropRateWhenHit) return;
    const Vec2 thrown{random.Between(-0.5f, 0.5f), random.Between(2, 3)};
    ItemManager::CreateItem(enemy->listItemCanDrop, Position(), Position() + thrown, enemy->hpLevel);
}

}  // namespace game
