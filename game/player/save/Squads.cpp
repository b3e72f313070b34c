/*
 * Puts squads together by a shared index: a ship's place in the formation also picks its left and
 * right pet.
 */
#include "game/player/save/Squads.h"

#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

SquadMembers GetSquad(size_t index) {
    return {Ships().GetShipFormation(index), OwnPets().GetLeftPetDetail(index),
            OwnPets().GetRightPetDetail(index)};
}

SquadMembers GetSquad(const std::shared_ptr<MountDetail>& ship) {
    const int index = ship ? Ships().GetShipFormationIndex(*ship) : -1;
    // The -1 is caught before the cast, which would turn it into a huge index. A ship outside the
    // formation comes back alone, without pets.
    return index < 0 ? SquadMembers{ship, {}, {}} : GetSquad(static_cast<size_t>(index));
}

int DroneOfSquad(const PetDetail& pet) {
    const PetData& pets = OwnPets();
    for (size_t squad = 0; squad < pets.leftPetDetails.size(); ++squad)
        if (pets.leftPetDetails[squad] == pet.id || pets.rightPetDetails[squad] == pet.id)
            return static_cast<int>(squad);
    return -1;
}

}  // namespace game
