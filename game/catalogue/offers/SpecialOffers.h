#pragma once
// Packs that are offered for a while: to a new player, after some runs, for a day or a week. Each kind says
// how often and how long; the items are what it sells. The table is assets/tables/offers/special.json.

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"

namespace game {

enum class SpecialOfferPackType : int32_t { Starter, PlayGameOffer, WeeklyOffer, DailyOffer };
ENUM_NAMES(SpecialOfferPackType, Starter, PlayGameOffer, WeeklyOffer, DailyOffer)

struct SpecialOfferPackInfo {
    SpecialOfferPackType type{};
    Term nameTerm, desciptionTerm;
    const Picture* background = nullptr;
    int numberOfPack = 1;                    // offered at once
    int maxCount = 1;                        // of each, that one can buy
    int duration = 900;                      // seconds; of those for a day or a week, the rest of it
    int minCondition = 0, maxCondition = 0;  // runs before it comes, drawn between these
    int loginCondition = 0;                  // logins before it comes
    int showDelay = 1;                       // days until then
    FIELDS(SpecialOfferPackInfo, type, nameTerm, desciptionTerm, background, numberOfPack, maxCount, duration,
           minCondition, maxCondition, loginCondition, showDelay)
};

struct SpecialOfferPackItemInfo {
    bool isAds = false;     // costs a video instead of money
    std::string packageId;  // a product, without the package
    Term nameTerm, desciptionTerm;
    std::vector<WSRewardData> rewards;
    const Picture* icon = nullptr;
    FIELDS(SpecialOfferPackItemInfo, isAds, packageId, nameTerm, desciptionTerm, rewards, icon)

    std::string PackageIdFull() const;
};

struct SpecialOfferPackInfos {
    std::vector<SpecialOfferPackInfo> specialOfferPacks;
    std::vector<SpecialOfferPackItemInfo> specialOfferItems;
    // One of these may come with an offer, for nothing.
    std::vector<SpecialOfferPackItemInfo> starterFreeItems, dailyFreeItems, weeklyFreeItems, specialFreeItems;
    FIELDS(SpecialOfferPackInfos, specialOfferPacks, specialOfferItems, starterFreeItems, dailyFreeItems,
           weeklyFreeItems, specialFreeItems)

    static const SpecialOfferPackInfos& Instance();
    const SpecialOfferPackInfo* GetPack(SpecialOfferPackType type) const;           // null for none
    const SpecialOfferPackItemInfo* GetItem(std::string_view packageIdFull) const;  // null for none
};

}  // namespace game
