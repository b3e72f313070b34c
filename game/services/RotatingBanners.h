#pragma once
// Which pets are on sale for a while, as it is told from outside: the values Rotating_Banner_01 to 07, each a
// banner of the gacha.

#include <string>
#include <vector>

#include "game/progress/shop/GachaData.h"

namespace game {

struct FirebaseBannerValue {
    std::string bannerId, timeStart;  // a date; one that can't be read has long been over
    int expiredDays = 0;
    std::string bannerPath;
    int maxPityCount = 0;
    int price = 0, priceX10 = 0;
    float droprate1 = 0, droprate2 = 0, droprate3 = 0, droprate4 = 0, droprate5 = 0;
    std::vector<BannerDroneData> listDrones;
    FIELDS(FirebaseBannerValue, bannerId, timeStart, expiredDays, bannerPath, maxPityCount, price, priceX10,
           droprate1, droprate2, droprate3, droprate4, droprate5, listDrones)

    BannerData ToBanner() const;
};

// In order; one that makes no sense is left out.
std::vector<BannerData> ReadRotatingBanners();

}  // namespace game
