/*
 * Turns the remote banner records into the BannerData that the gacha uses. ReadRotatingBanners
 * goes through the numbered keys, and ToBanner converts each record that could be read.
 */
#include "game/services/RotatingBanners.h"

#include "engine/base/Format.h"
#include "game/services/RemoteConfig.h"

namespace game {

BannerData FirebaseBannerValue::ToBanner() const {
    BannerData banner{.bannerId = bannerId,
                      .listDronesBanner = listDrones,
                      .expiredDays = expiredDays,
                      .bannerPath = bannerPath,
                      .maxPityPoint = maxPityCount,
                      .price = price,
                      .priceX10 = priceX10,
                      .rateRarity1 = droprate1,
                      .rateRarity2 = droprate2,
                      .rateRarity3 = droprate3,
                      .rateRarity4 = droprate4,
                      .rateRarity5 = droprate5};
    ValueText<DateTime>::FromText(banner.startTime, timeStart);
    // Every pet stays in listDronesBanner; those marked showOnBanner are copied into the second
    // list as well, in the same order.
    for (const BannerDroneData& pet : listDrones)
        if (pet.showOnBanner) banner.listDronesBannerWillShow.push_back(pet);
    return banner;
}

// Asks for Rotating_Banner_01, then 02 and so on. A missing one leaves no gap: without 02, the
// banner of 03 is second, so a position in the result is not the number in the key.
std::vector<BannerData> ReadRotatingBanners() {
    std::vector<BannerData> banners;
    for (int i = 1; i <= 7; ++i)
        if (const auto value = RemoteConfig::Record<FirebaseBannerValue>(Format("Rotating_Banner_{0:00}", i)))
            banners.push_back(value->ToBanner());
    return banners;
}

}  // namespace game
