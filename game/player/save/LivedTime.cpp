/*
 * Compares how far the clock has moved since the last Remember with the time that can count as
 * lived, and treats the difference as a jump. GoOn then shifts the stored dates of the whole save:
 * countdowns by the exact jump, daily and weekly dates by whole days and weeks. Both steps rely on
 * last and days as they were before the jump, so Remember closes the sequence.
 */
#include "game/player/save/LivedTime.h"

#include <algorithm>

#include "game/core/DateTimeHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/save/inventory/InventoryData.h"

namespace game {

// ---- what was lived

// Where the clock has been before, only those count that the device has surely run.
double LivedTime::SecondsSince() const {
    const DateTime now = DateTimeHelper::GetTimeNow();
    const Clock::Running running = Clock::SinceBoot();
    // Time past the furthest point the clock ever showed counts in full. Within the same boot the
    // running time since the last save counts as well; after a restart it is at most the time
    // since that restart, and no more than the clock itself has moved. The largest wins, and never
    // less than 0.
    const double beyond = (now - std::max(latest, last)).TotalSeconds(),
                 surely = running.boot == boot
                              ? running.time.TotalSeconds() - secondsSinceBoot
                              : std::min(running.time.TotalSeconds(), (now - last).TotalSeconds());
    return std::max({beyond, boot.empty() ? 0 : surely, 0.0});
}

void LivedTime::Remember() {
    const Clock::Running running = Clock::SinceBoot();
    last = DateTimeHelper::GetTimeNow();
    latest = std::max(latest, last);
    boot = running.boot;
    secondsSinceBoot = running.time.TotalSeconds();
    constexpr size_t most = 100;
    // Each date is entered once, and the one entered first makes room when 100 are held.
    if (HasSeen(last.Date(), 1)) return;
    if (days.size() >= most) days.erase(days.begin());
    days.push_back(last.Date());
}

void LivedTime::Trust() {
    Remember();
    // Remember only ever raises latest, so it is pulled back here; otherwise time up to a false
    // later date would not count as beyond.
    latest = last;
}

bool LivedTime::HasSeen(DateTime from, int count) const {
    return std::ranges::any_of(
        days, [&](DateTime day) { return day >= from && day < from + TimeSpan::Days(count); });
}

// ---- a clock that has jumped

void LivedTime::GoOn() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    constexpr TimeSpan noticed{TimeSpan::minute};
    // Saved at 10:00, and the clock shows 08:00 after one hour of running: -2 h less 1 h is a jump
    // of -3 h. A wait that was to end at 12:00 now ends at 09:00, one hour away, as it should
    // after one of its two hours. Without an earlier save there is no jump.
    const TimeSpan jump = last == DateTime() ? TimeSpan() : now - last - TimeSpan::Seconds(SecondsSince());
    if (jump >= noticed || -jump >= noticed) {
        MoveWaits(jump);
        MoveDays(now.Date());
    }
    // Must come last: it overwrites last and enters today in days, after which MoveDays would find
    // every present day already seen.
    Remember();
}

static void Move(TimeSpan by, auto&... times) {
    const auto one = [by](DateTime& time) {
        // These values mean that no time is set. Shifting one would turn it into an ordinary date
        // that nobody recognises as empty.
        const bool isNone =
            time == DateTime() || time == PlayerData::zeroTime || time == DungeonEventData::never;
        if (!isNone) time = time + by;
    };
    (one(times), ...);
}

// One from the cloud that is repaired while another is played brings them along later.
static bool HasSideSaves(const DataManager& save) {
    const auto& played = SaveKeeper::Current().root;
    return !played || played.get() == &save;
}

void LivedTime::MoveWaits(TimeSpan by) const {
    DataManager& save = DataManager::Instance();
    Move(by, save.playerData->timeToRegainStamina, save.playerData->nextEggHatchPerkTime);
    for (EggSlotData* nest : save.inventoryData->eggStoreData.Slots()) Move(by, nest->endTime);
    ShopData& shop = *save.shopData;
    Move(by, shop.nextFreeChestTime, shop.nextFreeDroneChest, shop.nextFreeEquipmentChest,
         shop.nextFreePremiumDroneChest, shop.nextFreePremiumEquipmentChest);
    if (shop.dailyShopV2) Move(by, shop.dailyShopV2->refreshTime);
    Move(by, save.luckyWheelData->refreshTime);
    for (const auto& land : save.treasureHuntV2Data->treasureLandDatas) Move(by, land->timeEnd);
    if (VideoAdData* videos = save.videoAdData.get())
        Move(by, videos->nextDestroyEggTime, videos->nextEarnGoldTime, videos->nextEarnDiamondTime,
             videos->nextEarnWingTime, videos->nextEarnFreeChestTime, videos->nextEarnLuckyWheelTime);
    for (const auto& event : save.listDungeonEventData) Move(by, event->timeToRegainKey);
    if (HasSideSaves(save)) Move(by, ShipPatrolStorage::Current().data.lastUpdateTime);
}

// What was taken on the last day counts as taken on the present one if that was there before, and else as
// taken on the day before it; and so it is with weeks.
void LivedTime::MoveDays(DateTime to) const {
    const DateTime monday = DateTimeHelper::MondayOf(to);
    // From the 10th back to the 8th is -2 days if the 8th was seen, so what was taken on the 10th
    // counts as taken on the 8th. If it was not seen, it is -3 days and the date becomes the 7th,
    // which leaves the 8th open. Weeks work alike in steps of 7 days, so weekly dates keep their
    // weekday.
    const TimeSpan days = to - last.Date() - TimeSpan::Days(HasSeen(to, 1) ? 0 : 1),
                   weeks = monday - DateTimeHelper::MondayOf(last.Date()) -
                           TimeSpan::Days(HasSeen(monday, 7) ? 0 : 7);
    DataManager& save = DataManager::Instance();
    Move(days, save.lastLogedInDate, save.dailyLoginRewardData->lastReceiveRewardDate,
         save.missionData->currentDailyMissionDate, save.treasureHuntV2Data->refreshTime);
    for (const auto& offer : save.specialOfferPackData->specialOffers) {
        const bool isWeekly = offer->type == SpecialOfferPackType::WeeklyOffer;
        Move(isWeekly ? weeks : days, offer->createdDate, offer->expireTime);
    }
    Move(weeks, save.leaderboardDataV2->leagueEndDate);
    if (save.shopData->superBonusData) Move(weeks, save.shopData->superBonusData->refreshTime);
    if (save.dungeonTowerOfTrialsData) Move(weeks, save.dungeonTowerOfTrialsData->timeToRegainMaxKey);
    if (!HasSideSaves(save)) return;
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    // The date is stored as text, so a copy is moved and written back.
    if (DateTime refresh = dungeons.LastRefresh(); refresh != DateTime()) {
        Move(days, refresh);
        dungeons.lastRefresh = ValueText<DateTime>::ToText(refresh);
    }
}

}  // namespace game
