// The console's options about what a device offers: ads, notices and the speed of time.

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "game/app/developer/options/SROptions.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Names.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/BannerAdHelper.h"
#include "game/player/services/LocalNotifications.h"
#include "game/player/services/QVAdsHelper.h"
#include "platform/BannerAd.h"
#include "platform/FullScreenAd.h"
#include "platform/RewardedAd.h"

namespace game {

namespace {

SROptions& Options() { return SROptions::Current(); }

void TellOfAds() {
    const auto tell = [](const char* kind, const platform::Ad& ad) {
        // The error is added in both cases, so an ad that is ready can have a text there too.
        LogInfo(Format("{0}: {1} {2}", kind, ad.isLoaded ? "ready, from " + ad.network : "none", ad.error));
    };
    tell("banner", platform::BannerAd::Current());
    tell("between screens", platform::FullScreenAd::Current());
    tell("for a reward", platform::RewardedAd::Current());
}

// Each entry has a name, an explanation and what it does. The lambdas capture nothing, so they
// become plain functions and the table can be constant. The two that load only call the question
// whether an ad is ready and drop its answer.
constexpr Cheat ads[] = {
    {"OpenTestSuite", "tells which ads are ready, and what went wrong with others", TellOfAds},
    {"LoadInterstitial", "asks for one", [] { QVAdsHelper::Instance().IsInterstitialReady(); }},
    {"ShowInterstitial", "the one that is ready", [] { QVAdsHelper::Instance().ShowInterstitial(); }},
    {"LoadRV", "asks for a video", [] { QVAdsHelper::Instance().IsRewaredReady(); }},
    {"ShowRV", "the video that is ready", [] { QVAdsHelper::Instance().ShowRewarded(); }},
    {"RequestBanner", "asks for another one, and shows it",
     [] {
         platform::BannerAd::Current().load();
         platform::BannerAd::Current().Show(true);
     }},
    {"ShowBanner", "at the lower edge",
     [] {
         BannerAdHelper::Current().MakeRoom(true);
         platform::BannerAd::Current().Show(true);
     }},
    {"HideBanner", "until the game shows it again", [] { platform::BannerAd::Current().Show(false); }},
};

// The first function of each entry fills a field of SROptions from the preferences and returns its
// address, the second one writes that field back. What lasts is in the preferences.
constexpr CheatValue banner[] = {
    {"ForceShowBanner", "on this device", &TypeOf<bool>,
     []() -> void* {
         // Only a stored 1 counts as on; any other number is shown as off.
         Options().forceShowBanner = Preferences::Current().Int(Preference::forceBanner) == 1;
         return &Options().forceShowBanner;
     },
     [] {
         // Stored before it is announced, so whoever hears of the change finds the new value in
         // the preferences.
         Preferences::Current().Set(Preference::forceBanner, Options().forceShowBanner ? 1 : 0);
         Options().onPropertyChanged("ForceShowBanner");
     }},
    {"VersionCheckForceShowBanner", "on this device", &TypeOf<std::string>,
     []() -> void* {
         // The text 30900 is the fallback that is passed along with the question.
         Options().versionCheckForceShowBanner =
             Preferences::Current().Text(Preference::forceBannerAtVersionCheck, "30900");
         return &Options().versionCheckForceShowBanner;
     },
     [] {
         Preferences::Current().Set(Preference::forceBannerAtVersionCheck,
                                    Options().versionCheckForceShowBanner);
         Options().onPropertyChanged("VersionCheckForceShowBanner");
     }},
};

void SetTimeScale(float scale) { World::Current().time.scale = scale; }

// The scale is set, not multiplied: pressing the first twice still gives 10, and the second leads
// back to 1 from any scale.
constexpr Cheat timeScale[] = {
    {"CheatTimeScale", "ten times as fast", [] { SetTimeScale(10); }},
    {"NormalTimeScale", "as ever", [] { SetTimeScale(1); }},
};

// Whatever begins on the way there happens, as it would at its time.
template <int seconds>
void TurnClock() {
    // The step is a template argument, so each TurnClock is a function without captures and fits
    // into the table below.
    DateTimeHelper::Instance().Simulate(DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds));
}
template <int months>
void TurnCalendar() {
    // Months differ in length, so they are counted by the calendar and not as a fixed number of
    // seconds.
    DateTimeHelper::Instance().Simulate(DateTimeHelper::GetTimeNow().AddMonths(months));
}
// All in seconds: a day is 86400 and a week 604800.
constexpr int minute = 60, hour = 60 * minute, day = 24 * hour, week = 7 * day;

constexpr Cheat simulator[] = {
    {"Month-1", "the game takes it for a month ago", TurnCalendar<-1>},
    {"Month+1", "in a month", TurnCalendar<1>},
    {"Week-1", "a week ago", TurnClock<-week>},
    {"Week+1", "in a week", TurnClock<week>},
    {"Day-1", "yesterday", TurnClock<-day>},
    {"Day+1", "tomorrow", TurnClock<day>},
    {"Hour-1", "an hour ago", TurnClock<-hour>},
    {"Hour+1", "in an hour", TurnClock<hour>},
    {"Min-1", "a minute ago", TurnClock<-minute>},
    {"Min+1", "in a minute", TurnClock<minute>},
    {"StopSimulate", "the real time again", [] { DateTimeHelper::Instance().StopSimulating(); }},
};

// Everything that the game reminds of happens within some minutes.
void TestAllNotify() {
    // Counts from the same clock that the buttons of the simulator turn, so a simulated date is
    // where these times begin.
    const auto in = [](double seconds) { return DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds); };
    ShopData& shop = Shop();
    // The four chests come due one after another, at 30, 60, 90 and 120 seconds.
    shop.nextFreeDroneChest = in(30);
    shop.nextFreeEquipmentChest = in(60);
    shop.nextFreePremiumDroneChest = in(90);
    shop.nextFreePremiumEquipmentChest = in(120);
    // Only an egg that is already hatching gets its 60 seconds; with none in the nests, nothing
    // changes here.
    for (EggSlotData* nest : Nests().Slots())
        if (nest->status == EggStatus::Hatching) nest->SetTimeLeft(60);
    // Empty places are passed over, and only the first weekly offer is cut to 300 seconds. Without
    // one the list stays as it is.
    for (const auto& offer : SpecialOffers().specialOffers)
        if (offer && offer->type == SpecialOfferPackType::WeeklyOffer) {
            offer->SetTimeLeft(300);
            break;
        }
    // The former times are not kept anywhere here, so after this the shortened ones are those of
    // the save. The notices are planned last: the call is given no times, so all of them have to
    // be set by now.
    DataManager::Save();
    LocalNotifications::Current().ScheduleNotifications();
}

constexpr CheatValue notiTime[] = {OPTION_VALUE("NotiTime", "seconds, for CreateFakeNotify", notiTime, 0)};
constexpr Cheat notify[] = {
    {"CreateFakeNotify", "the device tells of nothing",
     [] {
         // The delay is read when the button is pressed, so NotiTime has to be set first.
         LocalNotifications::Current().ScheduleNotification(ENUM_NOTI::NONE, "test", "hello world",
                                                            Options().notiTime, false);
     }},
    {"TestAllNotify", "all that the game reminds of comes within minutes", TestAllNotify},
};

// A title, then the buttons, then the values. A page with values alone needs the empty braces in
// between, or its values would stand in the place of the buttons.
constexpr CheatPage pages[] = {{"Ads", ads},
                               {"Force Show Banner", {}, banner},
                               {"Time Scale", timeScale},
                               {"Clock", simulator},
                               {"Notify", notify, notiTime}};

}  // namespace

// The span points into a constant table that lives as long as the program, so a caller may keep
// it.
std::span<const CheatPage> DeviceOptions() { return pages; }

}  // namespace game
