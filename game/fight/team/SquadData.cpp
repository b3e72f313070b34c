/*
 * Finds the model for a pet's type and evolution level; without a pet or its catalogue entry,
 * model stays null.
 */
#include "game/fight/team/SquadData.h"

#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/save/pets/PetDetail.h"

namespace game {

SquadData::Pet::Pet(std::shared_ptr<PetDetail> owned) : detail(std::move(owned)) {
    const IPetInfo* info = detail ? DOListPet::GetPetInfo(detail->petType) : nullptr;
    model = info ? info->Model(detail->levelEvolution) : nullptr;
}

}  // namespace game
