/*
 * Begins each new day, by the service's midnight and by that of the game's own clock.
 * SetServerDate works out when the service's next day comes and starts a countdown that looks
 * every second. PassMidnight begins what is due through BeginNextDay and ApplyNewServerDate, then
 * saves, and tells the listeners last. The save's lastLogedInDate tells a new day from one that
 * already began, so the steps that depend on its old value have to run before it moves.
 */
#include "game/player/day/ServerDay.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/day/CronJobsController.h"
#include "game/player/day/SeasonEnd.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/LivedTime.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/side/StorageHelper.h"

namespace game {

static constexpr TimeSpan oneDay{TimeSpan::day};

ServerDay::ServerDay(World& ofWorld) : world(ofWorld), today(DateTimeHelper::GetTimeNow().Date()) {
    DateTimeHelper::Instance().day.onChange.Add([this] { PassMidnight(); });
    DateTimeHelper::Instance().onCorrected.Add([this] { LearnDate(); });
    DateTimeHelper::Instance().onConfirmed.Add([] {
        if (DataManager::IsInited()) DataManager::Instance().livedTime->Trust();
    });
    RemoteConfig::Current().onLoaded.Add(&TakeRemoteValues);
}

void ServerDay::Begin() {
    DataManager& save = DataManager::Instance();
    save.timezoneOffset = ZoneOfDevice();
    Guarded("beginning a season", &ValidatePreSeasonPassData);
    // Set before SetServerDate starts the countdown, whose check would otherwise find an old date
    // and go through the clock's midnight again.
    today = DateTimeHelper::GetTimeNow().Date();
    SetServerDate(DateTimeHelper::GetTimeNow());
    TakeRemoteValues();
    Missions().Init();
    Achievements().Init();
    // Pets of older saves came before there was a book that counted them.
    Achievements().SetValueToAchievement(AchievementValueType::KinNaDex,
                                         static_cast<int>(Kinnadex().myKinnadex.size()));
    RefreshData();
}

// The device was wrong until now: whatever was to come by its date comes by the true one.
void ServerDay::LearnDate() {
    if (!DataManager::IsInited()) return;
    DataManager::Instance().ValidateDataAfterLoading(DataManager::Repairs::OfDates);
    Guarded("beginning a season", &ValidatePreSeasonPassData);
    today = DateTimeHelper::GetTimeNow().Date();
    SetServerDate(DateTimeHelper::GetTimeNow());
    RefreshData();
    DataManager::Save();
}

// ---- the service's day

static void PayDailyJobs(DateTime until) {
    Guarded("paying what is paid daily", [&] { CronJobsController::ResetOnNewDay(until); });
}

float ServerDay::ZoneOfDevice() { return static_cast<float>(Clock::Zone().TotalSeconds() / 3600); }

static TimeSpan ZoneOfService() {
    // Limits what the save holds: an offset of 20 hours counts as 14.
    constexpr float farthest = 14;
    return TimeSpan::Hours(std::clamp(DataManager::Instance().timezoneOffset, -farthest, farthest));
}

DateTime ServerDay::TimeThere() {
    const ServerDay& day = Current();
    const DateTime now = DateTimeHelper::GetTimeNow();
    // Counts back from the service's midnight by the time that is left: with 3 hours to go it is
    // 21:00 there. Before the service has given a date, the game's clock stands in.
    return day.nextDay == DateTime() ? now : day.nextDay - (day.newDayServerInLocal - now);
}

void ServerDay::SetServerDate(DateTime serverDateInLocal) {
    // Moves the time from the device's zone to the service's. With the device at +2 and the
    // service at +7, 20:00 on the 4th is 01:00 on the 5th there; nextDay is the 6th, 23 hours
    // away, which is 19:00 on the 5th by the game's clock.
    const DateTime shifted = serverDateInLocal + (ZoneOfService() - Clock::Zone());
    nextDay = shifted.Date() + oneDay;
    newDayServerInLocal = DateTimeHelper::GetTimeNow() + (nextDay - shifted);
    // The moments that an answer took must not part the two midnights.
    newDayServerInLocal.ticks -= newDayServerInLocal.ticks % TimeSpan::second;
    ApplyNewServerDate(shifted.Date());
    StartCountdownNewDay();
}

void ServerDay::StartCountdownNewDay() {
    // Each date from the service comes through here, and only one countdown may be left running.
    countdown.Stop();
    countdown = world.routines.Start(CountdownToNewDay(this));
}

Routine ServerDay::CountdownToNewDay(ServerDay* day) {
    // Looks at once and then every second. It compares with the clock instead of waiting for a set
    // time, so a device that slept or a corrected clock is noticed at the next look.
    for (;; co_await Seconds(1)) day->PassMidnight();
}

static void MakeOffersOfToday() {
    if (Features::IsOpen(Feature::SpecialOffers)) MakeSpecialOffers();
}

// Whichever of the two is seen first brings the other one along.
void ServerDay::PassMidnight() {
    while (DataManager::IsInited()) {
        const DateTime date = DateTimeHelper::GetTimeNow().Date();
        // Both are worked out on each pass, so a midnight they share is handled once. After three
        // days of sleep the service's days take three passes, while today jumps to the present
        // date in the first; a pass that finds neither new ends the loop.
        const bool isNewForService = BeginNextDay(), isNewByClock = std::exchange(today, date) != date;
        if (!isNewForService && !isNewByClock) return;
        ResetFreeDailyRefreshPerk();
        Guarded("ending a season", &ValidatePreSeasonPassData);
        Guarded("making offers", &MakeOffersOfToday);
        RefreshData();
        DataManager::Save();
        onNewDayArrived();
    }
}

bool ServerDay::BeginNextDay() {
    while (nextDay != DateTime()) {
        const TimeSpan since = DateTimeHelper::GetTimeNow() - newDayServerInLocal;
        if (since < TimeSpan()) return false;
        // A device that slept for days: all of them are paid before a card that ran out meanwhile goes.
        const DateTime latest = (nextDay + since).Date();
        // With nextDay the 5th and 56 hours gone since its midnight, latest is the 7th. Jobs are
        // paid up to the 7th now, while the days themselves begin one by one: the 5th here, the
        // 6th and 7th on later calls.
        PayDailyJobs(latest);
        // Beyond a month it learned only now which year it is, and nobody lived those days.
        const DateTime begun = since > TimeSpan::Days(31) ? latest : nextDay;
        // Both midnights move by the same number of days and stay the same moment: one day
        // normally, or past all the skipped days when begun is latest.
        newDayServerInLocal = newDayServerInLocal + (begun - nextDay) + oneDay;
        nextDay = begun + oneDay;
        // A day that the save has already begun is passed over, and the loop looks at the next
        // one.
        if (ApplyNewServerDate(begun)) return true;
    }
    return false;
}

bool ServerDay::ApplyNewServerDate(DateTime newDate) {
    DataManager& save = DataManager::Instance();
    // Zones are never farther apart. The clock was wrong, then or now; from here on days begin again.
    if (save.lastLogedInDate > newDate + TimeSpan::Days(2)) save.lastLogedInDate = newDate;

    // Has to come before lastLogedInDate moves: a job that was never paid counts its days from
    // there, and would find none left. It also runs when the day isn't new.
    PayDailyJobs(newDate);
    ValidatePremiumCardData();
    if (newDate <= save.lastLogedInDate) return false;
    LogInfo("----------------NEW DATE----------------");
    // Last here on the 3rd, the 4th continues the row of days, while the 5th breaks it:
    // LoginContinuous is then set to 0 before today adds 1.
    const bool wasAway = newDate > save.lastLogedInDate + oneDay;
    save.lastLogedInDate = newDate;
    save.todayGamePlayCount = 0;
    GiftBoxes().receivedRewardToday = 0;
    PlayerData& player = Player();
    player.usedFreeReviveCount = player.usedFreeReviveSkipRvCount = 0;
    player.countPopupPremiumForInterstitial = player.interstitialShowOnDay = 0;
    if (save.luckyWheelData.Exists()) Wheel().ResetOnNewDay();
    if (save.videoAdData) save.videoAdData->ResetOnNewDay();
    VideoChests().ResetOnNewDay();
    FreeDaily().ResetOnNewDay();
    ProgressReports& reports = ProgressReports::Current();
    reports.onAchievementTotal(AchievementValueType::PlayLeagueIn1Day, 0);
    if (wasAway) reports.onAchievementTotal(AchievementValueType::LoginContinuous, 0);
    reports.onAchievementValue(AchievementValueType::LoginContinuous, 1);
    ResetFreeDailyRefreshPerk();
    StorageHelper::ResetOnNewDay();
    DataManager::Save();  // all of it at once: a day that is cut short begins again from its start
    return true;
}

void ServerDay::RefreshData() {
    // A failed reply leaves the missions that are there.
    WebserviceHelper::RefreshOnNewDay().Then(DataManager::Life(), [](const auto& reply) {
        MissionData& missions = Missions();
        if (reply && missions.DailyMissionIsOn()) missions.dailyMissions = reply->dailyMissions;
    });
    WebserviceHelper::GetShopData();
    Hunt().CheckAndRefreshTreasureHuntIfNeeded();
}

void ServerDay::TakeRemoteValues() {
    // The remote values may arrive before a save is loaded; Begin takes them again once there is
    // one.
    if (DataManager::IsInited()) FreeDaily().TakeRemoteValues();
}

void ServerDay::ResetFreeDailyRefreshPerk() {
    PlayerData& player = Player();
    if (player.HasPerk(ItemID::FreeDailyShopRefreshPerk)) player.ResetFreeDailyRefreshPerk();
}

}  // namespace game
