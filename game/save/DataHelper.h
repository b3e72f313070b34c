#pragma once
// Questions that concern several records of the save at once.

#include <cstddef>
#include <memory>
#include <string_view>

#include "game/Game.h"

namespace game {

struct MountDetail;
struct PetDetail;

namespace DataHelper {

// A ship of the formation and the pets that fly beside it; null where there is nobody.
struct SquadData {
    std::shared_ptr<MountDetail> mountDetail;
    std::shared_ptr<PetDetail> leftPet, rightPet;
};
SquadData GetSquadData(size_t index);
SquadData GetSquadData(const std::shared_ptr<MountDetail>& ship);

int DroneOfSquad(const PetDetail& pet);  // -1 for one that stays at home
void RemoveDroneOnAllSquad(std::string_view petId);

}  // namespace DataHelper

}  // namespace game
