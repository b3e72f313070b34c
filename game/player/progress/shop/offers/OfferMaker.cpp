/*
 * Makes the player's special offers and hands out the packs in them. MakeSpecialOffers asks for
 * each kind in turn whether the present offer may stay; if not, Make draws a new one and puts it
 * in place of the old. An offer is on as long as its expireTime lies ahead, which Make sets for
 * offers that last some days and Arm for those that run for a set duration. Bought and free packs
 * both end in TakePack, which notes them as taken, and in UnpackOffer, which sorts the contents
 * into what comes at once and what comes by mail.
 */
#include "game/player/progress/shop/offers/OfferMaker.h"

#include <algorithm>
#include <string>

#include "game/catalogue/offers/Products.h"
#include "game/catalogue/remote/OfferConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/Product.h"

namespace game {

namespace {

using Kind = SpecialOfferPackType;
using Offer = std::shared_ptr<WSSpecialOfferPack>;

std::vector<Offer>& Offers() { return SpecialOffers().specialOffers; }
DateTime Today() { return DateTimeHelper::GetTimeNow().Date(); }

// Null if there is no offer of that kind.
Offer Find(Kind kind) {
    const auto found = std::ranges::find(Offers(), kind, &WSSpecialOfferPack::type);
    return found == Offers().end() ? nullptr : *found;
}

// Numbers start at 1: "loginpack" with 3 gives the product IDs of loginpack1, loginpack2 and
// loginpack3.
std::vector<std::string> Products(const std::string& family, int count) {
    std::vector<std::string> products;
    for (int i = 1; i <= count; ++i) products.push_back(ProductId(family + std::to_string(i)));
    return products;
}

// The table's number is kept between 0 and what the family has: 9 out of 8 becomes 8. This comes
// before the cast, which would turn a negative number into a huge one.
std::vector<std::string> Some(const SpecialOfferPackInfo& info, const std::string& family, int count) {
    return PickSome(Products(family, count), static_cast<size_t>(std::clamp(info.numberOfPack, 0, count)));
}

// One that nobody has seen yet: it ends before it begins, unless it lasts some days. What no table tells the
// contents of is not sold.
Offer Make(const SpecialOfferPackInfo& info, const std::vector<std::string>& products,
           const std::vector<SpecialOfferPackItemInfo>& gifts, bool hasGift, DateTime from = Today(),
           int days = 0) {
    // With 0 days the end equals the beginning, so IsOn says no until Arm gives it time.
    auto offer =
        std::make_shared<WSSpecialOfferPack>(WSSpecialOfferPack{.type = info.type,
                                                                .countLeft = info.maxCount,
                                                                .maxCount = info.maxCount,
                                                                .createdDate = from,
                                                                .expireTime = from + TimeSpan::Days(days)});
    // The gift is one picked from the list, and it comes before the packs that are sold.
    if (hasGift && !gifts.empty()) {
        const SpecialOfferPackItemInfo& gift = PickOne(gifts);
        offer->packs.push_back({gift.PackageIdFull(), gift.rewards});
    }
    // Products that the table doesn't know are left out, so an offer can hold fewer packs than
    // were asked for.
    for (const std::string& product : products)
        if (const auto* item = SpecialOfferPackInfos::Instance().GetItem(product))
            offer->packs.push_back({product, item->rewards});
    // The old offer of this kind goes, and with it the note of what was bought from it. Whoever
    // still holds its pointer can go on using it.
    std::erase_if(Offers(), [&](const Offer& old) { return old->type == info.type; });
    Offers().push_back(offer);
    return offer;
}

// Comes up by itself until it was seen, also when somebody who was about to see it had to go.
void Arm(WSSpecialOfferPack& offer, const SpecialOfferPackInfo& info) {
    offer.SetTimeLeft(info.duration);
    offer.canPopUp = true;
}

void MakeStarter(const SpecialOfferPackInfo& info) {
    const DataManager& save = DataManager::Instance();
    const auto& rules = RemoteConfig::Get<OfferConfig>();
    if (save.loginCount < rules.starterAfterLogins) return;
    Offer offer = Find(Kind::Starter);
    // Has to be settled before Make fills in the offer below.
    const bool isNew = !offer;
    // An offer that has run out returns after the delay, if purchases are left: one that ended on
    // the 3rd returns from the 8th with a delay of 5 days.
    const bool isDue = isNew || (offer->countLeft > 0 &&
                                 offer->expireTime.Date() + TimeSpan::Days(rules.starterDelay) <= Today());
    if (!offer)
        offer = Make(info, Products("loginpack", 3), SpecialOfferPackInfos::Instance().starterFreeItems,
                     rules.starterHasGift);
    // For somebody who has paid, the offer is still made if it was lacking, but it neither pops up
    // nor gets new time.
    if (save.isPayingUser) offer->canPopUp = false;
    if (!isDue || save.isPayingUser) return;
    // Read before Arm, which sets canPopUp in any case; the line after it puts this answer back.
    const bool greets = isNew || offer->canPopUp;  // once: whoever has seen it finds it at the offers
    Arm(*offer, info);
    offer->canPopUp = greets;
}

void MakePlayGame(const SpecialOfferPackInfo& info) {
    DataManager& save = DataManager::Instance();
    const auto& rules = RemoteConfig::Get<OfferConfig>();
    Offer offer = Find(Kind::PlayGameOffer);
    // Each day gets an offer of its own, with packs drawn anew.
    if (!offer || offer->createdDate != Today()) {
        SpecialOffers().gamePlayOfferAppearAt = DrawWhole(
            {static_cast<float>(rules.playGameAfterMin), static_cast<float>(rules.playGameAfterMax)});
        offer = Make(info, Some(info, "playgameoffer", 5), SpecialOfferPackInfos::Instance().specialFreeItems,
                     rules.playGameHasGift);
        return Arm(*offer, info);
    }
    if (!IsOn(*offer)) offer->canPopUp = false;
    const bool isNew = offer->expireTime == offer->createdDate;
    if (isNew && save.todayGamePlayCount >= SpecialOffers().gamePlayOfferAppearAt) Arm(*offer, info);
}

// These two wait at the offers, and never come up by themselves.
void MakeDaily(const SpecialOfferPackInfo& info) {
    const Offer offer = Find(Kind::DailyOffer);
    // What was drawn stays for the whole day, however often this is called.
    if (offer && offer->createdDate == Today()) return;
    // Lasts from the start of today to the start of tomorrow, whenever in the day it is made.
    Make(info, Some(info, "dailyoffer", 8), SpecialOfferPackInfos::Instance().dailyFreeItems,
         RemoteConfig::Get<OfferConfig>().dailyHasGift, Today(), 1);
}

void MakeWeekly(const SpecialOfferPackInfo& info) {
    // The offer is dated back to Monday: made on a Thursday, it still ends with the next Monday,
    // and until then the comparison below keeps it.
    const DateTime monday = DateTimeHelper::MondayOf(Today());
    const Offer offer = Find(Kind::WeeklyOffer);
    if (offer && offer->createdDate >= monday) return;
    Make(info, Some(info, "weeklyoffer", 8), SpecialOfferPackInfos::Instance().weeklyFreeItems,
         RemoteConfig::Get<OfferConfig>().weeklyHasGift, monday, 7);
}

// Eggs with more than the usual in them: missions count those that were bought.
int CountPremium(const std::vector<WSRewardData>& rewards) {
    // Counts eggs, not rewards: two of petEgg2 and three of petEggFire make 5. A reward without an
    // item counts as none and adds nothing.
    int count = 0;
    for (const WSRewardData& reward : rewards) {
        const ItemID item = reward.item ? reward.item->infoId : ItemID::none;
        constexpr ItemID premium[] = {
            ItemID::petEgg2,    ItemID::equipmentEgg2, ItemID::petLegendaryEgg, ItemID::equipmentLegendaryEgg,
            ItemID::petEggFire, ItemID::petEggWood,    ItemID::petEggWater};
        if (std::ranges::count(premium, item)) count += reward.item->quantity;
    }
    return count;
}

// Gold, diamonds and VIP points at once; the rest is in the mail, a letter for each egg.
Offer FindWith(const std::string& productId) {
    // Searches by pack and not by kind. Null if no present offer holds the pack, for instance
    // because its offer has been replaced.
    for (const Offer& offer : Offers())
        if (std::ranges::count(offer->packs, productId, &WSSpecialOfferPackItem::packageId)) return offer;
    return nullptr;
}

// As it was drawn, whatever an update has made of its table since.
const std::vector<WSRewardData>& Inside(const Offer& offer, const std::string& productId) {
    // Without an offer the table has to know the product. So a pack whose offer has since been
    // replaced still has contents.
    if (offer) return std::ranges::find(offer->packs, productId, &WSSpecialOfferPackItem::packageId)->rewards;
    return SpecialOfferPackInfos::Instance().GetItem(productId)->rewards;
}

const Product offered(
    [] {
        Product::Names names;
        // Packs marked isAds have no place among the products; ReceiveFreePack hands those out.
        for (const SpecialOfferPackItemInfo& item : SpecialOfferPackInfos::Instance().specialOfferItems)
            if (!item.isAds) names.push_back(item.packageId);
        return names;
    },
    [](const std::string& name) { return Inside(FindWith(ProductId(name)), ProductId(name)); },
    [](const std::string& name, const Product::Rewards& shown) -> Parcel {
        // If the offer is gone there is nothing to note, but the contents are still handed over
        // below.
        if (const Offer offer = FindWith(ProductId(name))) TakePack(*offer, ProductId(name));
        if (const int premium = CountPremium(shown))
            ProgressReports::Current().onMissionValue(MissionValueType::BuyInGachaShop, premium);
        return UnpackOffer(shown);
    },
    [](const std::string& name) {
        // A pack whose offer is gone counts as not bought, as the note went with the offer.
        const Offer offer = FindWith(ProductId(name));
        return offer && offer->IsBoughtPack(ProductId(name));
    });

}  // namespace

// Both halves keep their order: gold, egg, diamonds gives gold and diamonds as rewards and the egg
// as a letter. A reward without an item becomes a letter too.
Parcel UnpackOffer(const std::vector<WSRewardData>& rewards) {
    const auto isAtOnce = [](const WSRewardData& reward) {
        const ItemID item = reward.item ? reward.item->infoId : ItemID::none;
        return item == ItemID::gold || item == ItemID::diamond || item == ItemID::vipPoint;
    };
    Parcel parcel;
    for (const WSRewardData& reward : rewards)
        (isAtOnce(reward) ? parcel.rewards : parcel.letters).push_back(reward);
    return parcel;
}

// Each pack can be taken once from an offer: a second time changes nothing and gives false. The
// count of what is left stops at 0.
bool TakePack(WSSpecialOfferPack& offer, const std::string& packageId) {
    if (offer.IsBoughtPack(packageId)) return false;
    offer.boughtPacksId.push_back(packageId);
    if (offer.countLeft > 0) --offer.countLeft;
    return true;
}

// The moment of expireTime itself is already too late.
bool IsOn(const WSSpecialOfferPack& offer) { return offer.expireTime > DateTimeHelper::GetTimeNow(); }

// The pack also has to be in today's table; one that an update has dropped is no longer offered,
// though the offer still holds it.
bool IsOnOffer(const WSSpecialOfferPack& offer, const std::string& packageId) {
    return IsOn(offer) && !offer.IsBoughtPack(packageId) &&
           SpecialOfferPackInfos::Instance().GetItem(packageId);
}

// Gives only packs marked as free that this offer really holds; for others the answer is Empty and
// nothing is noted. The contents are those drawn with the offer, not the table's present ones.
Received ReceiveFreePack(WSSpecialOfferPack& offer, const std::string& packageId) {
    const auto* info = SpecialOfferPackInfos::Instance().GetItem(packageId);
    const auto pack = std::ranges::find(offer.packs, packageId, &WSSpecialOfferPackItem::packageId);
    if (!info || !info->isAds || pack == offer.packs.end()) return {{}, Received::Answer::Empty};
    // TakePack stands where a payment would: its false tells that the pack was taken before.
    return ReceiveParcel(UnpackOffer(pack->rewards), [&] { return TakePack(offer, packageId); });
}

// Can be called repeatedly, as each kind decides for itself whether its offer stays. A kind that
// the table lacks is passed over, and an offer of it from before is left alone.
void MakeSpecialOffers() {
    const SpecialOfferPackInfos& table = SpecialOfferPackInfos::Instance();
    if (const auto* info = table.GetPack(Kind::Starter)) MakeStarter(*info);
    if (const auto* info = table.GetPack(Kind::PlayGameOffer)) MakePlayGame(*info);
    if (const auto* info = table.GetPack(Kind::DailyOffer)) MakeDaily(*info);
    if (const auto* info = table.GetPack(Kind::WeeklyOffer)) MakeWeekly(*info);
    DataManager::MarkChanged();
}

}  // namespace game
