#pragma once
// The pets and the pieces to wear that an egg, a chest or a box may hold, each with how likely it is.

#include "game/core/ItemID.h"

namespace game {

// While an event sells eggs, a pet becomes more likely with every egg that holds another one: by
// `weightDelta`, from `weightBase` on.
struct RewardPetCollectInfo {
    PetType petType = PetType::None;
    float weight = 1, weightBase = 0, weightDelta = 0;
    FIELDS(RewardPetCollectInfo, petType, weight, weightBase, weightDelta)
};
struct RewardEquipmentCollectInfo {
    ItemID equipmentType = ItemID::none;
    float weight = 1, weightBase = 0, weightDelta = 0;
    FIELDS(RewardEquipmentCollectInfo, equipmentType, weight, weightBase, weightDelta)
};

}  // namespace game
