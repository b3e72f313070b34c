#include "game/save/DataHelper.h"

#include "game/save/DataManager.h"
#include "game/save/MountData.h"
#include "game/save/PetData.h"

namespace game {

DataHelper::SquadData DataHelper::GetSquadData(size_t index) {
    DataManager& save = DataManager::Instance();
    return {save.mountData->GetShipFormation(index), save.petData->GetLeftPetDetail(index),
            save.petData->GetRightPetDetail(index)};
}

DataHelper::SquadData DataHelper::GetSquadData(const std::shared_ptr<MountDetail>& ship) {
    const int index = ship ? DataManager::Instance().mountData->GetShipFormationIndex(*ship) : -1;
    return index < 0 ? SquadData{ship, {}, {}} : GetSquadData(static_cast<size_t>(index));
}

int DataHelper::DroneOfSquad(const PetDetail& pet) {
    const PetData& pets = *DataManager::Instance().petData;
    for (size_t squad = 0; squad < pets.leftPetDetails.size(); ++squad)
        if (pets.leftPetDetails[squad] == pet.id || pets.rightPetDetails[squad] == pet.id)
            return static_cast<int>(squad);
    return -1;
}

void DataHelper::RemoveDroneOnAllSquad(std::string_view petId) {
    PetData& pets = *DataManager::Instance().petData;
    for (PetData::Squads* side : {&pets.leftPetDetails, &pets.rightPetDetails})
        for (std::string& id : *side)
            if (id == petId) id.clear();
}

}  // namespace game
