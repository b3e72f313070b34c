/*
 * Counts the packs that a video pays for and reports them to the menu as a green notice. The
 * Offers place is open when its feature is and at least one offer runs. AtOffers adds up CountFree
 * over the running offers, and serves both as what waits and as what is counted.
 */
#include "game/ui/menu/offers/OffersWay.h"

#include <algorithm>

#include "game/catalogue/offers/SpecialOffers.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

int CountFree(const WSSpecialOfferPack& offer) {
    const auto isFree = [&offer](const WSSpecialOfferPackItem& pack) {
        const auto* info = SpecialOfferPackInfos::Instance().GetItem(pack.packageId);
        return info && info->isAds && !offer.IsBoughtPack(pack.packageId);
    };
    // Of three video packs with one bought, two count; without a video ready the answer is 0 all
    // the same.
    const auto free = static_cast<int>(std::ranges::count_if(offer.packs, isFree));
    return free > 0 && QVAdsHelper::Instance().IsRewaredReady() ? free : 0;
}

static bool HasOffers(const Place::News& news) {
    return Features::IsOpen(Feature::SpecialOffers) &&
           std::ranges::any_of(news.specialOffers, [](const auto& offer) { return IsOn(*offer); });
}

static Notices AtOffers(const Place::News& news) {
    int free = 0;
    for (const auto& offer : news.specialOffers)
        if (IsOn(*offer)) free += CountFree(*offer);
    return {.green = free};
}

static const Place offers("Offers", {.isOpen = HasOffers, .waits = AtOffers, .counts = AtOffers});

}  // namespace game
