/*
 * Loads and shows rewarded videos and full-screen ads, and turns what the platform reports into
 * one answer for whoever asked. WatchFor checks that a video can be had, then ShowRewarded either
 * answers at once or starts the Show routine, which fades the music, waits in Closed and answers.
 * ShowBetweenScreens goes the same way for full-screen ads. A reward that arrives after the
 * waiting ended is noted in the preferences and spent on the next request.
 */
#include "game/player/services/QVAdsHelper.h"

#include <algorithm>
#include <string_view>

#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/shell/LateStart.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Analytics.h"
#include "platform/BannerAd.h"
#include "platform/FullScreenAd.h"
#include "platform/RewardedAd.h"
#include "platform/Tracking.h"

namespace game {

using platform::Analytics;
using platform::FullScreenAd;
using platform::RewardedAd;

// The permission comes first: it sets mayKnowPlayer from the stored answer before the first
// full-screen ad is loaded.
static const LateStart firstAd(LateStart::Ads, [] {
    QVAdsHelper::RequestAppTrackingTransparency();
    QVAdsHelper::Instance().IsInterstitialReady();
});

// A video that was paid for after all, also when the game has been closed since.
static constexpr const char* owedReward = "videoOwed";
static bool OwesReward() { return Preferences::Current().Int(owedReward) != 0; }

// As long as DataManager isn't inited, nobody is spared a video.
static bool NeedsNoVideo() { return DataManager::IsInited() && ShouldRemoveAllRV(); }

// ---- told to those who make the game

// How often something happened is told by itself now and then.
static void Tell(const std::string& what, int CountAdjustEventData::* counter, Analytics::Parameters about) {
    // A count of 10 sends both the plain event and the one ending in "_10", a count of 11 the
    // plain one alone.
    const int count = CountAdjustStorage::Current().Count(counter);
    constexpr int told[] = {1, 2, 3, 4, 5, 10, 20, 50, 100};
    LogEvent(what, about);
    if (std::ranges::count(told, count)) LogEvent(what + "_" + std::to_string(count), std::move(about));
}

static Analytics::Parameters About(const platform::Ad& ad) { return {{"ad_network", ad.network}}; }

// What an ad has earned is for one service alone, and isn't worth waiting for the others.
static void TellImpression(const platform::Ad::Impression& seen) {
    const auto& mobile = Analytics::Current().receivers[Analytics::Mobile];
    // What was earned before the receiver is ready is dropped here, not kept for later.
    if (!mobile.isReady || !mobile.tell) return;
    mobile.tell({"ad_impression",
                 {{"ad_platform", "mediation"},
                  {"ad_source", seen.network},
                  {"ad_unit_name", seen.instance},
                  {"ad_format", seen.unit},
                  {"currency", "USD"},
                  {"value", seen.dollars},
                  {"precision", seen.precision}}});
}

// Hooks the listeners up once for the three kinds of ad. They read the ad's network when they are
// called, not now, so the event names the network of the ad that was just opened.
QVAdsHelper::QVAdsHelper(World& ofWorld) : world(ofWorld) {
    const auto listen = [](platform::Ad& ad) {
        ad.clicked.Add([] {
            CountAdjustStorage::Current().Count(&CountAdjustEventData::countAdClick, "ad_click");
            LogEvent("ad_click");
        });
        ad.seen.Add(TellImpression);
    };
    RewardedAd& video = RewardedAd::Current();
    FullScreenAd& fullScreen = FullScreenAd::Current();
    listen(video);
    listen(fullScreen);
    listen(platform::BannerAd::Current());
    video.opened.Add([&video] { Tell("ad_rw_show", &CountAdjustEventData::countRwShow, About(video)); });
    fullScreen.loadFailed.Add([](int error) {
        Tell("ad_interstitial_fail", &CountAdjustEventData::countInterstitialFail, {{"error_code", error}});
    });
}

// ---- what they may know

void QVAdsHelper::RequestAppTrackingTransparency() {
    constexpr const char* answered = "adsMayKnowPlayer";
    // Copies the stored answer to all three ads. It runs at once, so that an earlier answer holds
    // from the start, and again when the platform has replied.
    const auto tell = [] {
        const bool agreed = Preferences::Current().Int(answered) != 0;
        for (platform::Ad* ad : std::initializer_list<platform::Ad*>{
                 &RewardedAd::Current(), &FullScreenAd::Current(), &platform::BannerAd::Current()})
            ad->mayKnowPlayer = agreed;
    };
    tell();
    platform::Tracking::Current().ask().Then(&Instance().life, [tell](std::optional<bool> agreed) {
        // An empty reply leaves the stored answer as it was.
        if (agreed) Preferences::Current().Set(answered, static_cast<int>(*agreed));
        tell();
    });
}

// ---- showing them

template <class Ad>
static bool IsReady(Ad& ad, double now, double& nextLoad) {
    // Each kind of ad passes its own nextLoad. A load at second 100 blocks further ones until 120;
    // calls in between only report whether the ad is there. This makes it cheap to ask often.
    constexpr double secondsBetweenLoads = 20;
    if (!ad.isLoaded && now >= nextLoad) {
        nextLoad = now + secondsBetweenLoads;
        ad.load();
    }
    return ad.isLoaded;
}

bool QVAdsHelper::IsRewaredReady(bool forceShow) {
    // The order matters: no video is loaded for somebody who is spared it or is still owed a
    // reward. A forced request skips only the first of these.
    return (!forceShow && NeedsNoVideo()) || OwesReward() ||
           IsReady(RewardedAd::Current(), world.time.realNow, nextLoad);
}

bool QVAdsHelper::IsInterstitialReady() {
    // For a paying user this is false before any ad is loaded.
    return !DataManager::Instance().isPayingUser &&
           IsReady(FullScreenAd::Current(), world.time.realNow, nextInterstitialLoad);
}

Request<bool> QVAdsHelper::ShowInterstitial() {
    const Answer<bool> shown;
    world.routines.Start(ShowBetweenScreens(shown));
    return shown;
}

// An ad may leave without a word, or never come. Nobody waits long for it once the game is in sight, but a
// reward may take a moment longer than the ad.
static Routine Closed(Request<bool> closed, const platform::Ad& ad) {
    // Patience runs from the last frame in which the ad was open. If it closes at second 30
    // without an answer, the loading canvas comes at 30.3 and the waiting ends at 38. An ad that
    // stays open counts as gone after 180 seconds, so the wait ends at about 188 at the latest.
    // The caller must check IsAnswered, since the routine also returns without an answer.
    constexpr double moment = 0.3, patience = 8, longestAd = 180;
    const FrameTime& time = World::Current().time;
    Hold busy;
    double inSight = time.realNow;
    for (const double last = inSight + longestAd; !closed.IsAnswered(); co_await NextFrame()) {
        if (ad.isOpen && time.realNow < last)
            inSight = time.realNow;
        else if (time.realNow >= inSight + patience)
            co_return;
        else if (!busy && time.realNow >= inSight + moment)
            busy = LoadingCanvas::Show();
    }
}

Routine QVAdsHelper::ShowBetweenScreens(Answer<bool> shown) {
    // A local holds this until the routine ends, however the ad turns out.
    const Hold saving = SaveKeeper::Current().HoldSaving();
    AudioManager::FadeMusic(0);
    FullScreenAd& ad = FullScreenAd::Current();
    const Request<bool> closed = ad.show();
    co_await Closed(closed, ad);
    AudioManager::FadeMusic(0.3f, 1);
    // Counted whenever the ad reports no error, even if it never said that it closed.
    if (ad.error.empty())
        Tell("ad_interstitial_show", &CountAdjustEventData::countInterstitialShow, About(ad));
    // The answer may only be taken once there is one; silence counts as not shown.
    shown(closed.IsAnswered() && closed.TakeAnswer());
    Instance().IsInterstitialReady();  // the next one has time until the next run ends
}

Request<bool> QVAdsHelper::ShowRewarded(bool forceShow) {
    // Asked before the owed reward, so that whoever is spared videos doesn't use it up.
    if (!forceShow && NeedsNoVideo()) return true;
    if (OwesReward()) {
        // Removed before the answer is given, so one late payment stands for one video.
        Preferences::Current().Remove(owedReward);
        return true;
    }
    const Answer<bool> watched;
    world.routines.Start(Show(watched));
    return watched;
}

// Ends with exactly one answer, whether the video was watched, left early, failed or fell silent.
Routine QVAdsHelper::Show(Answer<bool> watched) {
    const Hold saving = SaveKeeper::Current().HoldSaving();
    AudioManager::FadeMusic(0);
    RewardedAd& ad = RewardedAd::Current();
    const Request<bool> closed = ad.show();
    co_await Closed(closed, ad);
    const bool seen = closed.IsAnswered() && closed.TakeAnswer();
    const bool isSilent = !closed.IsAnswered();
    // The listener is bound to no object and writes only to the preferences, so it can still do
    // its work after this routine has ended.
    if (isSilent)  // should it still be paid for, the player's next wish needs no video
        closed.Then(nullptr, [](bool wasSeen) {
            if (wasSeen) Preferences::Current().Set(owedReward, 1);
        });
    // An error is told as a failure alone. Otherwise closing is always told, and the reward as
    // well if the video was watched to its end; the player gets a message when it wasn't.
    if (!ad.error.empty()) {
        Tell("ad_rw_fail", &CountAdjustEventData::countRwFail,
             {{"ad_network", ad.network}, {"error_code", ad.error}});
        PopupManager::Instance().CreateToast(Texts::Of("Error/AdNotReady"));
    } else {
        Tell("ad_rw_close", &CountAdjustEventData::countRwClose, About(ad));
        if (seen)
            Tell("ad_rw_reward", &CountAdjustEventData::countRwReward, About(ad));
        else
            PopupManager::Instance().CreateToast(
                Texts::Of(isSilent ? "Error/AdUnanswered" : "Error/AdUnpaid"));
    }
    AudioManager::FadeMusic(0.3f, 1);
    watched(seen);
    // Sent after the answer, and also when the video failed or wasn't paid for.
    EventSystemServiceStatic::DispatchAll(GameEvent::OnRvAdLoaded);
}

// Milestones are of the videos that every player meets; boxes and offers have their own events.
static bool CountsForMilestones(const std::string& placement) {
    constexpr std::string_view counted[] = {
        "revive",
        "remove_egg",
        "gold",
        "diamond",
        "wing",
        "wheel",
        "resource_prompt_gold",
        "resource_prompt_diamond",
        "resource_prompt_wing",
        "additional_reward_endless",
        "additional_reward_story",
    };
    // Only the whole name counts: "gold" is a milestone, a longer name that begins with it is not.
    return std::ranges::count(counted, placement) != 0;
}

Request<bool> QVAdsHelper::WatchFor(std::string placement, bool forceShow) {
    // Nothing is logged as started when no video can be had; the caller gets false at once.
    if (!Instance().IsRewaredReady(forceShow)) {
        PopupManager::Instance().CreateToast(Texts::Of("Error/AdNotReady"));
        return false;
    }
    LogEvent("ad_start", {{"placement", placement}});
    // What this returns is the answer that the caller gets. Requests answered without a video pass
    // through here too, so they also count for the mission and the milestones.
    return Instance().ShowRewarded(forceShow).Then(DataManager::Life(), [placement](bool watched) {
        if (!watched) return false;
        if (CountsForMilestones(placement))
            CountAdjustStorage::Current().Count(&CountAdjustEventData::countAdComplete, "ad_complete");
        LogEvent("ad_complete", {{"placement", placement}});
        ProgressReports::Current().onMissionValue(MissionValueType::WatchAd, 1);
        return true;
    });
}

}  // namespace game
