#pragma once
// Draws a pet in two steps: how many stars it has, then which one of those. Eggs and the boxes of the shop
// do.

#include <optional>
#include <vector>

#include "game/player/progress/rewards/RewardCollectInfo.h"

namespace game {

struct PetGacha {
    struct Group {
        int star = 0;
        float weight = 0;
        std::vector<RewardPetCollectInfo> pets;
    };
    std::vector<Group> groups;

    // Weights of one star, two ... A pet that is not in the game, or has other stars, takes no part.
    PetGacha(const std::vector<RewardPetCollectInfo>& pool, const std::vector<float>& groupWeights);
    void RemoveInvalidGroups();  // from which nobody could be drawn

    // The stars come from the player's shop eggs, always; the pet from there too unless told otherwise.
    std::optional<WSPetDetail> Draw(SeededRandom* randomizer = nullptr) const;
    std::optional<WSPetDetail> DrawWithStars(int stars) const;  // one of those; none when there are none
};

}  // namespace game
