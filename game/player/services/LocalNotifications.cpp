/*
 * Plans reminders when the player leaves and withdraws them when the player is back. Each Schedule
 * method finds its times in the save and passes them to ScheduleNotification, which decides by
 * what is already in scheduledNotifications whether one more may join. The order of those methods
 * is therefore one of precedence. Coming back also opens a short span in which a tapped reminder
 * is logged as the reason for the visit.
 */
#include "game/player/services/LocalNotifications.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/SceneLoader.h"
#include "platform/Notifications.h"

namespace game {

// Several eggs may each have a reminder, while a type not named here gets one at most in each
// plan.
static bool AllowMultiNotifications(ENUM_NOTI type) {
    return type == ENUM_NOTI::NONE || type == ENUM_NOTI::EGG_HATCHED;
}

// Cuts off fractions of a second, and is negative for what has passed; ScheduleNotification drops
// both zero and less.
static int64_t SecondsUntil(DateTime time) {
    return (time - DateTimeHelper::GetTimeNow()).ticks / TimeSpan::second;
}

LocalNotifications::LocalNotifications(World& ofWorld) : world(ofWorld) {
    platform::Notifications::Current().onReceived.Add([this](int) { OnNotificationReceived(); });
}

// ---- the player comes and goes

void LocalNotifications::OnPlayerLeft() {
    if (DataManager::IsInited() && !SceneLoader::IsInGameplayScene()) ScheduleNotifications();
}

// It does nothing but last: while it runs, OnNotificationReceived takes a tap for the reason the
// player came.
static Routine WaitAndResetCheckAppLaunchFromNotification() { co_await RealSeconds(10); }

void LocalNotifications::OnPlayerCame() {
    CancelAllNotification();
    // Whoever leaves and returns within the ten seconds gets the full ten again.
    checkingForAppLaunch.Stop();
    checkingForAppLaunch = world.routines.Start(WaitAndResetCheckAppLaunchFromNotification());
}

// Who has just come, and has tapped one, came because of it.
void LocalNotifications::OnNotificationReceived() {
    if (!checkingForAppLaunch) return;
    // Ends the span with the first tap, so that one return is logged once.
    checkingForAppLaunch.Stop();
    LogEvent("notification_click");
}

// ---- what there is to remind of

void LocalNotifications::CancelAllNotification() {
    if (!SceneLoader::IsInGameplayScene() && DataManager::IsInited())
        platform::Notifications::Current().CancelAll();
}

void LocalNotifications::ScheduleNotifications() {
    scheduledNotifications.clear();
    CancelAllNotification();
    // Eggs come first, so a treasure hunt that ends close to a hatching gives way to it, not the
    // other way round.
    Guarded("planning reminders", [this] {
        ScheduleEggs();
        ScheduleFreeBoxShop();
        ScheduleTreasureHunts();
        ScheduleWeeklyOffer();
    });
}

void LocalNotifications::ScheduleEggs() {
    for (const EggSlotData* slot : Nests().Slots())
        if (slot->status == EggStatus::Hatching)
            ScheduleNotification(ENUM_NOTI::EGG_HATCHED, Texts::Of("UI/EggHatchedNotificationTitle"),
                                 Texts::Of("UI/EggHatchedNotificationDescription"),
                                 SecondsUntil(slot->endTime), true);
}

void LocalNotifications::ScheduleFreeBoxShop() {
    Saved<ShopData>& shop = DataManager::Instance().shopData;
    if (!shop.Exists()) return;
    const struct {
        DateTime time;
        ENUM_NOTI type;
        const char* title;
    } chests[] = {
        {shop->nextFreeDroneChest, ENUM_NOTI::DRONE_BOX, "UI/FreeEggNotificationTitle"},
        {shop->nextFreePremiumDroneChest, ENUM_NOTI::PREMIUM_DRONE_BOX,
         "UI/FreePremiumDroneNotificationTitle"},
        {shop->nextFreePremiumEquipmentChest, ENUM_NOTI::PREMIUM_EQUIPMENT_CHEST,
         "UI/FreePremiumEquipmentNotificationTitle"},
    };
    // SecondsUntil cuts off fractions, which would remind too early. A chest that is free in 59.4
    // seconds becomes 60.4 and is announced after 60, not 59; exactly 60 stays 60.
    constexpr TimeSpan roundedUp{TimeSpan::second - 1};
    for (const auto& chest : chests)
        ScheduleNotification(chest.type, Texts::Of(chest.title),
                             Texts::Of("UI/FreeEggNotificationDescription"),
                             SecondsUntil(chest.time + roundedUp), false);
}

void LocalNotifications::ScheduleTreasureHunts() {
    // Both kinds of hunt share one type, so all their lands together yield a single reminder at
    // most: the first that ScheduleNotification accepts.
    const auto remindAt = [this](DateTime end) {
        ScheduleNotification(ENUM_NOTI::TREASURE_HUNT, Texts::Of("UI/TreasureHuntNotificationTitle"),
                             Texts::Of("UI/TreasureHuntNotificationDescription"), SecondsUntil(end), true);
    };
    DataManager& save = DataManager::Instance();
    if (save.treasureHuntData.Exists())
        for (const TreasureLandData& land : ShipHunt().treasureLandDatas)
            if (land.status == TreasureLandData::Status::Hunting) remindAt(land.endTime);
    if (save.treasureHuntV2Data.Exists())
        for (const auto& land : Hunt().treasureLandDatas)
            if (land->state == TreasureLandV2State::Hunting) remindAt(land->timeEnd);
}

void LocalNotifications::ScheduleWeeklyOffer() {
    const auto& offers = SpecialOffers().specialOffers;
    const auto offer =
        std::ranges::find(offers, SpecialOfferPackType::WeeklyOffer, &WSSpecialOfferPack::type);
    if (offer != offers.end())
        ScheduleNotification(ENUM_NOTI::FREE_WEEKLY_OFFER, Texts::Of("UI/FreeWeeklyOfferNotificationTitle"),
                             Texts::Of("UI/FreeEggNotificationDescription"),
                             SecondsUntil((*offer)->expireTime), false);
}

void LocalNotifications::ScheduleNotification(ENUM_NOTI type, const std::string& title,
                                              const std::string& description, int64_t timeLeft,
                                              bool checkScheduleOverlap) {
    if (timeLeft <= 0) return;
    constexpr int64_t nearby = 600;
    for (const ScheduledNoti& other : scheduledNotifications) {
        // Less than ten minutes from another is too near: with an egg at 3600 seconds, a hunt at
        // 4100 is left out, while one at 4200 passes. The flag belongs to the newcomer alone, so a
        // free chest at 4100 is planned all the same, if its type has none yet.
        if (checkScheduleOverlap && std::abs(other.timeLeft - timeLeft) < nearby)
            return LogInfo("skip noti -> isNearbyNotificationExisted");
        if (other.notiType == type && !AllowMultiNotifications(type))
            return LogInfo(Format("skip noti -> overlap type: {0}", NameOf(type)));
    }
    platform::Notifications::Current().Schedule(title, description,
                                                TimeSpan::Seconds(static_cast<double>(timeLeft)));
    // Just what was really planned is noted; a reminder that was skipped doesn't keep out later
    // ones.
    scheduledNotifications.push_back({type, timeLeft});
    LogInfo(Format("ScheduleNotification > notiId: {0} {1} {2}", title, description, timeLeft));
}

}  // namespace game
