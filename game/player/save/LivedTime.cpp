#include "game/player/save/LivedTime.h"

#include <algorithm>

#include "game/core/DateTimeHelper.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"

namespace game {

// ---- days

bool LivedTime::Begin(DateTime day) {
    constexpr size_t most = 100;
    const double now = seconds + SecondsSince();
    if (std::ranges::count(begunDays, day) && now - secondsAtMidnight < TimeSpan::Days(1).TotalSeconds())
        return false;
    std::erase(begunDays, day);
    if (begunDays.size() >= most) begunDays.erase(begunDays.begin());
    begunDays.push_back(day);
    secondsAtMidnight = now;
    return true;
}

void LivedTime::Pass(DateTime day) {
    if (!std::ranges::count(begunDays, day)) begunDays.insert(begunDays.begin(), day);
}

DateTime LivedTime::PresentDay() const {
    const DateTime date = DateTimeHelper::GetTimeNow().Date();
    return std::ranges::count(begunDays, date) ? begunDays.back() : date;
}

DateTime LivedTime::NextWeek() const { return DateTimeHelper::MondayOf(PresentDay()) + TimeSpan::Days(7); }

// ---- waiting

// Where the clock has been before, only those count that the device has surely run.
double LivedTime::SecondsSince() const {
    if (last == DateTime()) return 0;
    const DateTime now = DateTimeHelper::GetTimeNow();
    const Clock::Running running = Clock::SinceBoot();
    const double beyond = (now - std::max(latest, last)).TotalSeconds(),
                 surely = running.boot == boot
                              ? running.time.TotalSeconds() - secondsSinceBoot
                              : std::min(running.time.TotalSeconds(), (now - last).TotalSeconds());
    return std::max({beyond, boot.empty() ? 0 : surely, 0.0});
}

void LivedTime::Remember() {
    seconds += SecondsSince();
    const Clock::Running running = Clock::SinceBoot();
    last = DateTimeHelper::GetTimeNow();
    latest = std::max(latest, last);
    boot = running.boot;
    secondsSinceBoot = running.time.TotalSeconds();
}

void LivedTime::Trust() {
    Remember();
    latest = last;
}

TimeSpan LivedTime::Jump() const {
    if (last == DateTime()) return {};
    const TimeSpan jump = DateTimeHelper::GetTimeNow() - last - TimeSpan::Seconds(SecondsSince());
    constexpr TimeSpan noticed{TimeSpan::minute};
    return jump < noticed && -jump < noticed ? TimeSpan() : jump;
}

void LivedTime::MoveWaits(TimeSpan by) {
    if (by == TimeSpan()) return;
    const auto move = [by](auto&... waits) {
        const auto one = [by](DateTime& until) {
            const bool isNone =
                until == DateTime() || until == PlayerData::zeroTime || until == DungeonEventData::never;
            if (!isNone) until = until + by;
        };
        (one(waits), ...);
    };
    DataManager& save = DataManager::Instance();
    move(save.playerData->timeToRegainStamina, save.playerData->nextEggHatchPerkTime);
    for (EggSlotData* nest : save.inventoryData->eggStoreData.Slots()) move(nest->endTime);
    ShopData& shop = *save.shopData;
    move(shop.nextFreeChestTime, shop.nextFreeDroneChest, shop.nextFreeEquipmentChest,
         shop.nextFreePremiumDroneChest, shop.nextFreePremiumEquipmentChest);
    if (shop.dailyShopV2) move(shop.dailyShopV2->refreshTime);
    move(save.luckyWheelData->refreshTime);
    for (const auto& land : save.treasureHuntV2Data->treasureLandDatas) move(land->timeEnd);
    if (VideoAdData* videos = save.videoAdData.get())
        move(videos->nextDestroyEggTime, videos->nextEarnGoldTime, videos->nextEarnDiamondTime,
             videos->nextEarnWingTime, videos->nextEarnFreeChestTime, videos->nextEarnLuckyWheelTime);
    for (const auto& event : save.listDungeonEventData) move(event->timeToRegainKey);
}

}  // namespace game
