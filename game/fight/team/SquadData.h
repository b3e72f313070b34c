#pragma once
// A ship with those who fly beside it, and what it wears.

#include <memory>
#include <vector>

#include "game/catalogue/items/EquipmentItemData.h"

namespace game {

struct ModelInfo;
struct MountDetail;
struct PetDetail;

struct SquadData {
    struct Pet {
        const ModelInfo* model = nullptr;  // none: nobody
        std::shared_ptr<PetDetail> detail;

        Pet() = default;
        Pet(std::shared_ptr<PetDetail> owned);
    };
    std::shared_ptr<MountDetail> mountDetail;
    Pet leftPet, rightPet;
    std::vector<EquipmentItemStatData> equipment;  // what it does
};

}  // namespace game
