/*
 * Picks pets and shards out of the player's save and puts them in order for lists. The pets in a
 * result are the save's own objects, shared, while the shards are copies that can be changed
 * without touching the save.
 */
#include "game/ui/menu/pets/PetsAtHome.h"

#include <algorithm>

#include "engine/base/SortBy.h"
#include "engine/base/Strings.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetData.h"

namespace game {

// ---- on the hills

static bool Suits(const PetDetail& pet, const PetSearch& search) {
    // Without a filter even a pet that has no catalogue info passes; with one it fails, as there
    // is nothing to compare.
    if (search.element == Element::unknown && search.name.empty()) return true;
    const IPetInfo* info = pet.Info();
    return info && (search.element == Element::unknown || info->element == search.element) &&
           (search.name.empty() || ToLower(info->PetName()).find(ToLower(search.name)) != std::string::npos);
}

Pets PetsAtHome(size_t squad, const PetSearch& search) {
    // Pets that fly with another squad stay in the list.
    const SquadMembers flying = GetSquad(squad);
    Pets pets;
    for (const auto& pet : OwnPets().listPetDetail)
        if (pet != flying.leftPet && pet != flying.rightPet && Suits(*pet, search)) pets.push_back(pet);
    switch (search.order) {
        case PetOrder::Strongest:
            SortBy(pets, [](const auto& pet) {
                // The sort is rising and false comes before true, hence the negations: locked
                // first, then 5 stars (-5) before 3 (-3), then level 40 before 12.
                return std::tuple(!pet->isLocked, -pet->levelEvolution, -pet->level);
            });
            break;
        case PetOrder::Newest:
            // Holds as long as new pets are added at the end of the save.
            std::ranges::reverse(pets);
            break;
        case PetOrder::Name:
            SortBy(pets, [](const auto& pet) { return pet->Info() ? pet->Info()->PetName() : ""; });
            break;
    }
    return pets;
}

// ---- on the blanket

Pets PetsToGive(const PetDetail& to) {
    const TreasureHuntV2Data& hunts = Hunt();
    Pets pets;
    // A result below 0 from DroneOfSquad means that the pet flies with no squad.
    for (const auto& pet : OwnPets().listPetDetail)
        if (pet.get() != &to && !pet->isLocked && DroneOfSquad(*pet) < 0 && !hunts.IsAway(pet->id))
            pets.push_back(pet);
    SortBy(pets, [](const auto& pet) { return std::pair(-pet->levelEvolution, -pet->level); });
    return pets;
}

// ---- those to come

std::vector<PetShard> ShardsAtHome() {
    std::vector<PetShard> shards;
    // A copy, because shardRequired is filled in from the catalogue below.
    for (PetShard shard : OwnPets().petShards) {
        const IPetInfo* info = shard.quantity > 0 ? DOListPet::GetPetInfo(shard.petType) : nullptr;
        if (!info) continue;
        shard.shardRequired = info->shardRequired;
        shards.push_back(shard);
    }
    std::ranges::sort(shards, {}, [](const PetShard& shard) {
        // False comes first: 30 shards of 30 go before 29 of 30, and within each group the kind
        // decides.
        return std::pair(shard.quantity < shard.shardRequired, shard.petType);
    });
    return shards;
}

}  // namespace game
