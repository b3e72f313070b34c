#pragma once
// What an egg, a trunk, a chest or a banner of the shop may hold, and how likely each is: as the next one is
// drawn, events included. Players can read it before they pay.

#include <string>
#include <vector>

#include "game/player/progress/rewards/RewardCollectInfo.h"

namespace game {

struct PetGacha;

struct ChanceOf {
    PetType pet = PetType::None;  // or
    ItemID item = ItemID::none;
    Range quantity = 1;
    double share = 0;  // 0 to 1

    std::string Name() const;
};

struct ChancesOfStars {
    int stars = 0;  // 0: what has none
    double share = 0;
    std::vector<ChanceOf> things;
};

std::vector<ChancesOfStars> ChancesIn(ItemID egg);  // the best first
std::vector<ChancesOfStars> ChancesIn(const PetGacha& pets);

// What the shop's egg holds today. While it is on sale, pets come whatever their stars.
struct ContentsToday {
    RewardCollectInfo table;
    bool isOnSale = false;
};
ContentsToday InsideToday(ItemID egg);

}  // namespace game
