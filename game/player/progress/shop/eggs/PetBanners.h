#pragma once
// Draws pets from a banner, as long as that is on: one, or ten for less. Whoever has drawn in vain for long
// enough is sure of one with five stars. All pets are drawn and the player's before any of them is shown.

#include <string>
#include <string_view>

#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/progress/rewards/PetGacha.h"

namespace game {

struct BannerData;

namespace PetBanners {

enum class Status { Successful, NoneOn, Over, NotThere, NotEnoughMoney };
struct Drawn {
    Status status{};
    std::vector<WSRewardData> pets{};
};

PriceInfo PriceOf(const BannerData& banner, int quantity);  // 1 or 10
Drawn Draw(std::string_view bannerId, int quantity);
// So many more until one with five stars is certain: 1 for the next one.
int CertainWithin(const BannerData& banner);

// Rare eggs hold the same pets; here some of them are likelier, and others are there as well.
PetGacha ChancesOf(const BannerData& banner);

}  // namespace PetBanners
}  // namespace game
