/*
 * Looks up the kinds of special offers and the items in them, and logs items for money whose
 * product is unknown. The pointers that GetPack and GetItem return lead into the lists themselves.
 */
#include "game/catalogue/offers/SpecialOffers.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/offers/Products.h"

namespace game {

static const TablesAt<SpecialOfferPackInfos> table("offers/special", [](const SpecialOfferPackInfos& offers) {
    for (const SpecialOfferPackItemInfo& item : offers.specialOfferItems)
        if (!item.isAds && !std::ranges::count(ProductNames(), item.packageId))
            LogError("assets/tables/offers/special.json: the shop has no product " + item.packageId);
});
const SpecialOfferPackInfos& SpecialOfferPackInfos::Instance() {
    return Table<SpecialOfferPackInfos>("offers/special");
}

std::string SpecialOfferPackItemInfo::PackageIdFull() const { return ProductId(packageId); }

const SpecialOfferPackInfo* SpecialOfferPackInfos::GetPack(SpecialOfferPackType type) const {
    // If a type is listed twice, the first entry counts.
    const auto found = std::ranges::find(specialOfferPacks, type, &SpecialOfferPackInfo::type);
    return found == specialOfferPacks.end() ? nullptr : &*found;
}

const SpecialOfferPackItemInfo* SpecialOfferPackInfos::GetItem(std::string_view packageIdFull) const {
    // The items of the offers come before the free ones, so they win where an id is in both.
    for (const auto* items :
         {&specialOfferItems, &starterFreeItems, &dailyFreeItems, &weeklyFreeItems, &specialFreeItems}) {
        // The full id is built for each item compared, so a short name finds nothing.
        const auto found = std::ranges::find(*items, packageIdFull, &SpecialOfferPackItemInfo::PackageIdFull);
        if (found != items->end()) return &*found;
    }
    return nullptr;
}

}  // namespace game
