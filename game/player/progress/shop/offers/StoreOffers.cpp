/*
 * Sets when paid packs and passing offers end, and keeps the saved list of packs in step with the
 * catalogue. Packs find their catalogue entry by packageId, and Begin takes the duration from
 * there. Offers answer what of them is sold, and have dates that lie too far ahead pulled back.
 */
#include "game/player/progress/shop/offers/StoreOffers.h"

#include <algorithm>

#include "game/catalogue/offers/CashShop.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/SetAside.h"

namespace game {

static DateTime After(double seconds) { return DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds); }

// ---- packs that run for a week or longer

const WeeklyPackInfo* WSSpecialPack::Info() const {
    const auto& sold = WSCashShopInfo::Instance().weeklyPacks;
    const auto info = std::ranges::find(sold, packageId, &WeeklyPackInfo::packageId);
    return info == sold.end() ? nullptr : &*info;
}

void WSSpecialPack::SetTimeLeft(float seconds) { expireTime = After(seconds); }

// Midnight is that of the player's own zone, also on a journey.
void WSSpecialPack::Begin() {
    const WeeklyPackInfo* info = Info();
    if (!info) return;
    const TimeSpan days = TimeSpan::Days(info->DurationInDay());
    const DateTime now = DateTimeHelper::GetTimeNow();
    // The id alone decides how the pack ends, so a new id with "sub" in it makes a subscription.
    isSubscribed = packageId.find("sub") != std::string::npos;
    if (isSubscribed) {
        // Time left is kept: 3 days and a pack of 7 make 10, to the same hour.
        expireTime = std::max(expireTime, now) + days;
        return;
    }
    // Home at +7 and the clock at +9 give -2 hours. Bought at 01:00 on the 5th, it is still the
    // 4th at home; 7 days end at home's midnight of the 11th, 02:00 here.
    const TimeSpan away = TimeSpan::Hours(DataManager::Instance().timezoneOffset) - Clock::Zone();
    expireTime = (now + away).Date() + days - away;
}

void WSGetCashShopDataResponse::InitSpecialPackIfNeeded() {
    SetAside(specialPacks, ofLaterVersions, [](const WSSpecialPack& pack) { return pack.Info() != nullptr; });
    // Comes after the sorting out, as it adds a fresh pack for each id that is not in the list by
    // then.
    for (const WeeklyPackInfo& info : WSCashShopInfo::Instance().weeklyPacks)
        if (std::ranges::count(specialPacks, info.packageId, &WSSpecialPack::packageId) == 0)
            specialPacks.push_back({.packageId = info.packageId});
}

// ---- offers that come and go

bool WSSpecialOfferPack::IsBoughtPack(std::string_view id) const {
    return !packs.empty() && std::ranges::count(boughtPacksId, id) > 0;
}

bool WSSpecialOfferPack::IsBoughAll() const {
    // Needed because all_of is true for an empty list.
    return !packs.empty() &&
           std::ranges::all_of(packs, [&](const auto& pack) { return IsBoughtPack(pack.packageId); });
}

const char* WSSpecialOfferPack::GetSpecialOfferName() const {
    // In the order of the enum's values; a type beyond them gets an empty name.
    constexpr const char* names[] = {"Starter Pack", "Playgame Offer", "Weekly Offer", "Daily Offer"};
    const auto index = static_cast<size_t>(type);
    return index < std::size(names) ? names[index] : "";
}

void WSSpecialOfferPack::SetTimeLeft(int seconds) { expireTime = After(seconds); }

// Those of a day give way to others by themselves.
void SpecialOfferPackData::CheckAndFixDateTimeBug() {
    const DateTime monday = DateTimeHelper::MondayOf(DateTimeHelper::GetTimeNow().Date());
    for (const auto& offer : specialOffers) {
        // On Wednesday the 10th, an offer dated Monday the 15th is put back to the 8th and ends on
        // the 15th.
        if (offer->type == SpecialOfferPackType::WeeklyOffer && offer->createdDate > monday) {
            offer->createdDate = monday;
            offer->expireTime = monday + TimeSpan::Days(7);
        }
        const SpecialOfferPackInfo* info = SpecialOfferPackInfos::Instance().GetPack(offer->type);
        // At most the full duration from now; an end that is nearer stays, so repeated calls never
        // lengthen it.
        if (info && offer->type == SpecialOfferPackType::Starter)
            offer->expireTime = std::min(offer->expireTime, After(info->duration));
    }
}

}  // namespace game
