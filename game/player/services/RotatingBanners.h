#pragma once
// Which pets are on sale for a while, as it is told from outside: up to seven banners of the gacha.
//
//     for (BannerData& banner : RemoteConfig::Get<RotatingBanners>().All()) ...

#include <optional>
#include <string>
#include <vector>

#include "game/player/progress/shop/eggs/GachaData.h"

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

struct RotatingBanners {
    std::optional<FirebaseBannerValue> first, second, third, fourth, fifth, sixth, seventh;
    FIELDS(RotatingBanners, Key(first, "Rotating_Banner_01"), Key(second, "Rotating_Banner_02"),
           Key(third, "Rotating_Banner_03"), Key(fourth, "Rotating_Banner_04"),
           Key(fifth, "Rotating_Banner_05"), Key(sixth, "Rotating_Banner_06"),
           Key(seventh, "Rotating_Banner_07"))

    std::vector<BannerData> All() const;  // that there are
};

}  // namespace game
