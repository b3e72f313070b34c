/*
 * Reward items that go into the run's collection counters instead of acting on the ship's mount.
 * Tutorial eggs are the special case: they stop falling once installed and don't look for the ship
 * while the tutorial holds them.
 */
#include "game/combat/items/ItemRewardController.h"

#include "game/run/GamePlayManager.h"
#include "game/run/lesson/GamePlayTutorialController.h"

namespace game {

DESCRIBE(ItemRewardController) { AUTHORED(reward); }

void ItemRewardController::Install(std::optional<Vec2> firstPoint) {
    ItemController::Install(firstPoint);
    // The first one that a new player sees waits for them.
    if (reward == Reward::Egg && GamePlayManager::Plays(GamePlayMode::Tutorial)) StopFalling();
}

void ItemRewardController::LookForShip(GamePlayManager& run) {
    if (reward != Reward::Egg || !GamePlayTutorialController::HoldsEgg()) ItemController::LookForShip(run);
}

// The mount goes unused, and any reward that isn't an egg counts as an additional chest.
void ItemRewardController::Give(GamePlayManager& run, IMountController&) {
    ++(reward == Reward::Egg ? run.collectionInfo.numberOfEgg
                             : run.collectionInfo.numberOfAdditionalRewardChest);
}

}  // namespace game
