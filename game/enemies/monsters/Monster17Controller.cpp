/*
 * Adds a chance of a drop to the usual reaction to a hit.
 */
#include "game/enemies/monsters/Monster17Controller.h"

#include "game/combat/items/ItemManager.h"

namespace game {

DESCRIBE(Monster17Controller) { AUTHORED(itemDropRateWhenHit); }

void Monster17Controller::DoActionHit() {
    MonsterWithCustomPathController::DoActionHit();
    Random& random = Chance();
    // The share must be below the rate, so a rate of 0 drops nothing.
    if (listItemCanDrop.empty() || random.Share() >= itemDropRateWhenHit) return;
    // Lands 2 to 3 units above the monster, slightly to one side.
    const Vec2 thrown{random.Between(-0.5f, 0.5f), random.Between(2, 3)};
    ItemManager::CreateItem(listItemCanDrop, Position(), Position() + thrown, hpLevel);
}

}  // namespace game
