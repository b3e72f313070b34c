/*
 * Turns the banners of the remote values into the gacha's own BannerData. ToBanner converts a
 * single one, with its start time and its pets, and All does so for those that are set.
 */
#include "game/player/services/RotatingBanners.h"

#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/save/Balance.h"

namespace game {

BannerData FirebaseBannerValue::ToBanner() const {
    BannerData banner{.bannerId = bannerId,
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
    // Subtracted below as 0 or 1: of 20 characters that end in Z, the first 19 are read.
    const bool endsInZ = timeStart.ends_with('Z');  // they are all told in UTC
    ValueText<DateTime>::FromText(banner.startTime,
                                  std::string_view(timeStart).substr(0, timeStart.size() - endsInZ));
    // Each pet is a copy, so the received list keeps its ids and can be converted again.
    for (BannerDroneData pet : listDrones) {
        const int next = Balance(static_cast<int>(pet.droneId)) + 1;
        pet.droneId = PetType(next);  // outside they are counted from 0
        const IPetInfo* info = DOListPet::GetPetInfo(pet.droneId);
        // A pet that the catalogue doesn't know stays on the banner with rarity 0.
        pet.rarity = info ? info->rarityValue : 0;
        banner.listDronesBanner.push_back(pet);
        if (pet.showOnBanner) banner.listDronesBannerWillShow.push_back(pet);
    }
    return banner;
}

std::vector<BannerData> RotatingBanners::All() const {
    std::vector<BannerData> banners;
    // Gaps are skipped, and the order from first to seventh is kept.
    for (const auto* banner : {&first, &second, &third, &fourth, &fifth, &sixth, &seventh})
        if (*banner) banners.push_back((*banner)->ToBanner());
    return banners;
}

}  // namespace game
