/*
 * Finds a pet's model from its type and evolution; without a pet, its info or its looks, model
 * keeps its default.
 */
#include "game/team/SquadData.h"

#include "game/catalogue/pets/IPetInfo.h"
#include "game/save/pets/PetDetail.h"

namespace game {

SquadData::Pet::Pet(std::shared_ptr<PetDetail> owned) : detail(std::move(owned)) {
    const IPetInfo* info = detail ? DOListPet::GetPetInfo(detail->petType) : nullptr;
    if (const ModelInfo* looks = info ? info->Model(detail->levelEvolution) : nullptr) model = looks->prefab;
}

}  // namespace game
