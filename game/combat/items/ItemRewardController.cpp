#include "game/combat/items/ItemRewardController.h"

#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(ItemRewardController) { AUTHORED(reward); }

void ItemRewardController::Give(GamePlayManager& run, IMountController&) {
    ++(reward == Reward::Egg ? run.collectionInfo.numberOfEgg
                             : run.collectionInfo.numberOfAdditionalRewardChest);
}

}  // namespace game
