// What waits at the offers: packs that cost no more than a video.

#include <algorithm>

#include "game/catalogue/offers/SpecialOffers.h"
#include "game/core/DateTimeHelper.h"
#include "game/net/WSHomeScreenResponse.h"
#include "game/progress/Features.h"
#include "game/services/QVAdsHelper.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {

static bool IsOn(const WSSpecialOfferPack& offer) { return offer.expireTime > DateTimeHelper::GetTimeNow(); }

static bool HasOffers(const HomeWay::News& news) {
    return Features::IsOpen(Feature::SpecialOffers) &&
           std::ranges::any_of(news.specialOffers, [](const auto& offer) { return IsOn(*offer); });
}

static Notices AtOffers(const HomeWay::News& news) {
    int free = 0;
    for (const auto& offer : news.specialOffers)
        if (IsOn(*offer))
            for (const WSSpecialOfferPackItem& pack : offer->packs) {
                const auto* info = SpecialOfferPackInfos::Instance().GetItem(pack.packageId);
                free += info && info->isAds && !offer->IsBoughtPack(pack.packageId);
            }
    return {.green = free > 0 && QVAdsHelper::Instance().IsRewaredReady() ? free : 0};
}

static const MenuPanel offers(MenuPanel::Offers,
                              {.isOpen = HasOffers, .waits = AtOffers, .counts = AtOffers});

}  // namespace game
