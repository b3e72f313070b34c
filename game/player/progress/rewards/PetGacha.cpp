/*
 * Draws a pet by stars first and kind second, so that the number of pets with the same stars
 * doesn't change how likely those stars are. The constructor sorts the pool into one group for
 * each star and drops groups that can't win; both ways of drawing rely on that.
 */
#include "game/player/progress/rewards/PetGacha.h"

#include <algorithm>
#include <ranges>

#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/RandomProvider.h"
#include "game/player/save/DataManager.h"

namespace game {

PetGacha::PetGacha(const std::vector<RewardPetCollectInfo>& pool, const std::vector<float>& groupWeights) {
    for (const float weight : groupWeights)
        groups.push_back({static_cast<int>(groups.size()) + 1, weight, {}});
    const std::vector<const IPetInfo*> known = DOListPet::ListPetData();
    for (const RewardPetCollectInfo& row : pool) {
        const auto pet = std::ranges::find(known, row.petType, &IPetInfo::petType);
        // With three weights, a pet of four stars has no group and is left out.
        if (pet != known.end() && (*pet)->rarityValue <= static_cast<int>(groups.size()))
            groups[(*pet)->rarityValue - 1].pets.push_back(row);
    }
    // This must come last: the loop above finds a group by its index, which no longer matches the
    // stars once one is erased.
    RemoveInvalidGroups();
}

void PetGacha::RemoveInvalidGroups() {
    std::erase_if(groups, [](const Group& group) {
        const auto canCome = [](const RewardPetCollectInfo& pet) { return pet.weight > 0; };
        return group.weight <= 0 || std::ranges::none_of(group.pets, canCome);
    });
}

static WSPetDetail DrawFrom(const PetGacha::Group& group, SeededRandom& randomizer) {
    auto fromTheLast = group.pets | std::views::reverse;
    // The result can be used without a check, because every group that was kept has a pet with a
    // weight above 0.
    return {.levelEvolution = group.star, .petType = DrawByWeight(fromTheLast, &randomizer)->petType};
}

std::optional<WSPetDetail> PetGacha::Draw(SeededRandom* randomizer) const {
    SeededRandom& shopEggs = DataManager::Instance().randomProvider->Get(RandomProvider::shopEgg);
    // The stars move the shop's sequence on even when the pet comes from another generator.
    const Group* group = DrawByWeight(groups, &shopEggs);
    return group ? std::optional(DrawFrom(*group, randomizer ? *randomizer : shopEggs)) : std::nullopt;
}

std::optional<WSPetDetail> PetGacha::DrawWithStars(int stars) const {
    // Searched by star, not by index: with weights 0, 70 and 30 the group of three stars sits at
    // index 1.
    const auto group = std::ranges::find(groups, stars, &Group::star);
    if (group == groups.end()) return std::nullopt;
    return DrawFrom(*group, DataManager::Instance().randomProvider->Get(RandomProvider::shopEgg));
}

}  // namespace game
