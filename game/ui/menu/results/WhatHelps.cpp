/*
 * Picks one suggestion for strengthening squad 0, or none when that squad has no ship or nothing
 * passes. WhatHelps runs the tests in a fixed order and returns at the first that succeeds, so
 * later, costlier ones are not reached. The helpers ask the save and the same leveling, evolving
 * and fitting rules as the game, and change nothing.
 */
#include "game/ui/menu/results/WhatHelps.h"

#include <algorithm>

#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Squads.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/menu/equipment/Fitting.h"
#include "game/ui/menu/pets/PetsAtHome.h"

namespace game {

// An empty seat counts only if a pet at home could take it: one for which DroneOfSquad gives a
// negative number, that is not food and is not away on a hunt.
static bool IsSeatFree(const SquadMembers& squad) {
    return (!squad.leftPet || !squad.rightPet) && std::ranges::any_of(PetsAtHome(0), [](const auto& pet) {
               return DroneOfSquad(*pet) < 0 && !IPetInfo::IsFood(pet->petType) && !Hunt().IsAway(pet->id);
           });
}

// Without giving up anybody who could fly, unless it is for a star.
static bool CanGrow(const PetDetail& pet) {
    Pets equals;
    for (const auto& other : PetsToGive(pet)) {
        // Food is tried one piece at a time, so a pet that needs several pieces together for a
        // level does not pass here.
        if (IPetInfo::IsFood(other->petType) &&
            pet.CheckLeveling({other}).status == LevelingPetResult::Status::Successful)
            return true;
        if (other->levelEvolution == pet.levelEvolution) equals.push_back(other);
    }
    const int needed = PetData::PetsSacrificeNeedToEvolve(pet.levelEvolution);
    if (std::ssize(equals) < needed) return false;
    // The check gets exactly as many pets as evolving takes: with 2 needed and 3 found, the first
    // 2 go in.
    equals.resize(static_cast<size_t>(needed));
    return pet.CheckEvolve(equals).status == EvolvePetResult::Status::Successful;
}

static bool CanLearn(const MountDetail& ship) {
    const auto isReady = [&ship](const auto& skill) {
        return ship.CheckUpgradeSkill(skill).status == UpgradeSkillMountResult::Status::Successful;
    };
    return std::ranges::any_of(ship.activeSkills, isReady) ||
           std::ranges::any_of(ship.passiveSkills, isReady);
}

// Only pieces that no ship wears are compared, so the hint never asks to strip another ship.
static bool HasBetterToWear(const std::shared_ptr<MountDetail>& ship) {
    return std::ranges::any_of(Inventory().equipments, [&](const auto& piece) {
        return !DataManager::Instance().ShipThatWears(piece->id) && Fitting::IsBetter(ship, piece);
    });
}

// The cheapest first.
std::optional<Help> WhatHelps() {
    const SquadMembers squad = GetSquad(0);
    const auto& ship = squad.mountDetail;
    if (!ship) return {};
    const auto canGrow = [](const auto& pet) { return pet && CanGrow(*pet); };
    const auto atShips = [](const char* tab) {
        return Help{"Ships", "Home/Ships", "ships/narwhal", {.tab = tab, .squad = 0}};
    };
    // The order is the priority: a ship that can both level up and gain a star is sent to its
    // level first.
    if (ship->CanFeedToUpLevel()) return atShips("");
    if (ship->CanFeedToEvolve()) return atShips("star");
    if (HasBetterToWear(ship)) return Help{"Equipment", "Home/Equipment", "icons/armour"};
    if (IsSeatFree(squad) || canGrow(squad.leftPet) || canGrow(squad.rightPet))
        return Help{"Pets", "Home/Pets", "icons/paw"};
    if (CanLearn(*ship)) return atShips("skills");
    return {};
}

}  // namespace game
