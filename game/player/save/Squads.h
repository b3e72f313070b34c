#pragma once
// Who flies together: up to three ships of the formation, each with the pets at its sides.

#include <cstddef>
#include <memory>

namespace game {

struct MountDetail;
struct PetDetail;

// Null where there is nobody.
struct SquadMembers {
    std::shared_ptr<MountDetail> mountDetail;
    std::shared_ptr<PetDetail> leftPet, rightPet;
};
SquadMembers GetSquad(size_t index);
SquadMembers GetSquad(const std::shared_ptr<MountDetail>& ship);

int DroneOfSquad(const PetDetail& pet);  // -1 for one that stays at home

}  // namespace game
