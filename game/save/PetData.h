#pragma once
// The player's pets: those owned, those that fly beside a ship, and the shards of those to come.

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "game/save/Balance.h"
#include "game/save/BasicSlotInfo.h"
#include "game/save/PetDetail.h"

namespace game {

struct PetShard {
    PetType petType{};
    Balance quantity;
    int shardRequired = 0;  // for one pet
    FIELDS(PetShard, petType, quantity, shardRequired)
};

struct PetData {
    static constexpr const char* nobody = "-1";
    using Squads = std::array<std::string, 3>;  // the pet of each squad on one side; empty for none

    bool isDirty = false;
    std::vector<PetShard> petShards;
    std::vector<std::shared_ptr<PetDetail>> listPetDetail;
    BasicSlotInfo basicSlotPetInfo;
    int countTimeExtendSlotPet = 0;
    int currentIdCreated = 0;                                 // of the next pet
    std::string petOnLeftId = nobody, petOnRightId = nobody;  // who fly in a run
    Squads leftPetDetails, rightPetDetails;
    FIELDS(PetData, Key(isDirty, "IsDirty"), Key(petShards, "_petShards"), listPetDetail, basicSlotPetInfo,
           countTimeExtendSlotPet, currentIdCreated, petOnLeftId, petOnRightId, leftPetDetails,
           rightPetDetails)
};

}  // namespace game
