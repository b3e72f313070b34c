#pragma once
// The pets of an account as the service keeps them.

#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/save/pets/PetData.h"

namespace game {

struct WSPetData {
    std::vector<WSPetDetail> listPetDetail;
    std::string listPetDetailStr;  // the same as JSON, which counts when there is any
    std::vector<PetShard> petShards;
    std::string petOnLeftId = PetData::nobody, petOnRightId = PetData::nobody;
    BasicSlotInfo basicSlotPetInfo;
    int countTimeExtendSlotPet = 0;
    FIELDS(WSPetData, listPetDetail, listPetDetailStr, petShards, petOnLeftId, petOnRightId, basicSlotPetInfo,
           countTimeExtendSlotPet)
};

}  // namespace game
