/*
 * Fills the pet book from the catalogue and records which pets the player has owned. Enter keeps
 * out food and duplicates, and AddToMyKinnaDex reports an achievement only for what Enter let in.
 * SetNewMyKinnaDex goes past both and replaces the whole list.
 */
#include "game/player/save/pets/KinnadexData.h"

#include <algorithm>

#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/missions/AchievementData.h"

namespace game {

void KinnadexData::CheckForNewPet() {
    constexpr size_t fewestGroups = 5;
    const auto pets = DOListPet::ListPetData();
    listRarity.clear();
    const auto group = [&](size_t stars) -> DODroneRarity& {
        // Closes gaps as well, so that group n always lies at n - 1: asking for 7 stars with 5
        // groups adds those for 6 and 7.
        while (listRarity.size() < stars)
            listRarity.push_back({.baseEvolution = static_cast<int>(listRarity.size()) + 1});
        return listRarity[stars - 1];
    };
    group(fewestGroups);
    for (const IPetInfo* pet : pets) {
        group(static_cast<size_t>(pet->rarityValue)).listPetId.push_back(pet->petType);
        // This list isn't cleared above, so the count keeps a second call from adding a pet twice.
        if (pet->canAddGlobalKinnadex && std::ranges::count(globalKinnadexInfo, pet->petType) == 0)
            globalKinnadexInfo.push_back(pet->petType);
    }
    std::ranges::sort(globalKinnadexInfo);
    isDirty = true;
}

bool KinnadexData::Enter(PetType pet) {
    isDirty = true;
    if (IPetInfo::IsFood(pet) || std::ranges::count(myKinnadex, pet) > 0) return false;
    myKinnadex.push_back(pet);
    return true;
}

void KinnadexData::AddToMyKinnaDex(PetType pet) {
    if (Enter(pet)) ProgressReports::Current().onAchievementValue(AchievementValueType::KinNaDex, 1);
}

void KinnadexData::SetNewMyKinnaDex(std::vector<PetType> pets) {
    isDirty = true;
    myKinnadex = std::move(pets);
    Achievements().SetValueToAchievement(AchievementValueType::KinNaDex, static_cast<int>(myKinnadex.size()));
}

}  // namespace game
