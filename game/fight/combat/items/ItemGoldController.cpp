/*
 * Lets a coin fall from where it appears, without a flight to a first point, and books its worth
 * in the run. A pet's coin takes the plain way of ItemController instead, so isFromPet30 has to be
 * set before Install.
 */
#include "game/fight/combat/items/ItemGoldController.h"

#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ItemGoldController) { AUTHORED(goldBonus); }

ItemContainerController& ItemGoldController::Container(GamePlayManager& run) const {
    return run.itemGoldContainer;
}

void ItemGoldController::Install(std::optional<Vec2> firstPoint) {
    if (isFromPet30) return ItemController::Install(firstPoint);
    GamePlayManager* run = GamePlayManager::Current();
    if (!Enter(run)) return;
    if (run) gravity = run->plan.goldGravity;
    StartFalling();
}

void ItemGoldController::Give(GamePlayManager& run, IMountController&) {
    CollectionInfo& info = run.collectionInfo;
    static const std::map<int, int CollectionInfo::*> counts{{1, &CollectionInfo::gold01Count},
                                                             {10, &CollectionInfo::gold10Count},
                                                             {20, &CollectionInfo::gold20Count},
                                                             {30, &CollectionInfo::gold30Count},
                                                             {50, &CollectionInfo::gold50Count}};
    // A worth outside the table adds gold but raises no counter: 5 gives five gold, while 10 also
    // raises gold10Count.
    if (const auto count = counts.find(goldBonus); count != counts.end()) ++(info.*count->second);
    info.SetGold(info.Gold() + goldBonus);
}

}  // namespace game
