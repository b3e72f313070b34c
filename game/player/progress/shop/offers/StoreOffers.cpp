#include "game/player/progress/shop/offers/StoreOffers.h"

#include <algorithm>

#include "game/catalogue/offers/CashShop.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/DataManager.h"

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
    isSubscribed = packageId.find("sub") != std::string::npos;
    if (isSubscribed) {
        expireTime = std::max(expireTime, now) + days;
        return;
    }
    const TimeSpan away = TimeSpan::Hours(DataManager::Instance().timezoneOffset) - Clock::Zone();
    expireTime = (now + away).Date() + days - away;
}

void WSGetCashShopDataResponse::InitSpecialPackIfNeeded() {
    for (const WeeklyPackInfo& info : WSCashShopInfo::Instance().weeklyPacks)
        if (std::ranges::count(specialPacks, info.packageId, &WSSpecialPack::packageId) == 0)
            specialPacks.push_back({.packageId = info.packageId});
    std::erase_if(specialPacks, [](const WSSpecialPack& pack) { return !pack.Info(); });
}

// ---- offers that come and go

bool WSSpecialOfferPack::IsBoughtPack(std::string_view id) const {
    return !packs.empty() && std::ranges::count(boughtPacksId, id) > 0;
}

bool WSSpecialOfferPack::IsBoughAll() const {
    return !packs.empty() &&
           std::ranges::all_of(packs, [&](const auto& pack) { return IsBoughtPack(pack.packageId); });
}

const char* WSSpecialOfferPack::GetSpecialOfferName() const {
    constexpr const char* names[] = {"Starter Pack", "Playgame Offer", "Weekly Offer", "Daily Offer"};
    const auto index = static_cast<size_t>(type);
    return index < std::size(names) ? names[index] : "";
}

void WSSpecialOfferPack::SetTimeLeft(int seconds) { expireTime = After(seconds); }

void SpecialOfferPackData::CheckAndFixDateTimeBug() {
    const DateTime today = DateTimeHelper::GetTimeNow().Date();
    for (const auto& offer : specialOffers) {
        const bool isWeekly = offer->type == SpecialOfferPackType::WeeklyOffer;
        const DateTime latest = isWeekly ? DateTimeHelper::MondayOf(today) : today;
        if (offer->createdDate > latest) {
            offer->createdDate = latest;
            if (isWeekly) offer->expireTime = latest + TimeSpan::Days(7);
            if (offer->type == SpecialOfferPackType::DailyOffer)
                offer->expireTime = latest + TimeSpan::Days(1);
        }
        const SpecialOfferPackInfo* info = SpecialOfferPackInfos::Instance().GetPack(offer->type);
        if (info && offer->type == SpecialOfferPackType::Starter)
            offer->expireTime = std::min(offer->expireTime, After(info->duration));
    }
}

}  // namespace game
