/*
 * Runs a routine that throws a drawn number of items, waits and repeats until its count is
 * reached.
 */
#include "game/fight/combat/items/ItemLauncherController.h"

#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(ItemLauncherController) {
    AUTHORED(listItemCanDrop, numItemCanDrop, timeDelay, countThrow, canThrow, startOnAwake);
    OPERATIONS(SetUpThrowItem);
}

void ItemLauncherController::SetUpThrowItem() {
    if (!actionThrowItem) actionThrowItem = StartRoutine(Throw());
}

Routine ItemLauncherController::Throw() {
    for (int thrown = 0;; co_await Seconds(timeDelay)) {
        if (!canThrow) continue;
        const int least = static_cast<int>(numItemCanDrop.min), below = static_cast<int>(numItemCanDrop.max);
        // The upper end is left out: 1 to 4 gives 1, 2 or 3, while 2 to 2 gives exactly 2.
        const int count = least <= below ? least + DrawBelow(std::max(below - least, 1)) : 0;
        if (count > 0 && !listItemCanDrop.empty()) {
            AudioManager::PlaySound("throwItem");
            ItemManager::CreateItems(listItemCanDrop, count, Position(), 1);
        }
        // A pause through canThrow isn't counted, a throw that drew nothing is; with countThrow 0
        // the routine ends after one.
        if (countThrow >= 0 && ++thrown >= countThrow) co_return;
    }
}

}  // namespace game
