/*
 * Asks the pet list for the name when the reward has a pet, and otherwise the item list; a kind
 * that the asked list doesn't know gives an empty string.
 */
#include "game/catalogue/rewards/NameOfReward.h"

#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

std::string NameOfReward(const WSRewardData& reward) {
    if (reward.pet) {
        const IPetInfo* pet = DOListPet::GetPetInfo(reward.pet->petType);
        return pet ? pet->PetName() : "";
    }
    const ItemInfo* item =
        DOListItem::GetItemInfo(reward.item ? reward.item->infoId : reward.equipment->infoId);
    return item ? item->MyName() : "";
}

}  // namespace game
