/*
 * Counts an egg or a chest in the run when the ship takes it.
 */
#include "game/fight/combat/items/ItemRewardController.h"

#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ItemRewardController) { AUTHORED(reward); }

// StopFalling leaves the flight to the first point alone, so the tutorial's egg still gets there
// and then stays.
void ItemRewardController::Install(std::optional<Vec2> firstPoint) {
    ItemController::Install(firstPoint);
    // The first one that a new player sees waits for them.
    if (reward == Reward::Egg && GamePlayManager::Plays(GamePlayMode::Tutorial)) StopFalling();
}

void ItemRewardController::LookForShip(GamePlayManager& run) {
    // While the run holds an egg, further eggs ignore the ship and its magnet; chests don't.
    if (reward != Reward::Egg || !run.holdsEgg) ItemController::LookForShip(run);
}

void ItemRewardController::Give(GamePlayManager& run, IMountController&) {
    ++(reward == Reward::Egg ? run.collectionInfo.numberOfEgg
                             : run.collectionInfo.numberOfAdditionalRewardChest);
}

}  // namespace game
