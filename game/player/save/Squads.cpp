#include "game/player/save/Squads.h"

#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

SquadMembers GetSquad(size_t index) {
    DataManager& save = DataManager::Instance();
    return {save.mountData->GetShipFormation(index), save.petData->GetLeftPetDetail(index),
            save.petData->GetRightPetDetail(index)};
}

SquadMembers GetSquad(const std::shared_ptr<MountDetail>& ship) {
    const int index = ship ? DataManager::Instance().mountData->GetShipFormationIndex(*ship) : -1;
    return index < 0 ? SquadMembers{ship, {}, {}} : GetSquad(static_cast<size_t>(index));
}

int DroneOfSquad(const PetDetail& pet) {
    const PetData& pets = *DataManager::Instance().petData;
    for (size_t squad = 0; squad < pets.leftPetDetails.size(); ++squad)
        if (pets.leftPetDetails[squad] == pet.id || pets.rightPetDetails[squad] == pet.id)
            return static_cast<int>(squad);
    return -1;
}

}  // namespace game
