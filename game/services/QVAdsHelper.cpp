/*
 * Loads and shows full-screen and rewarded ads, and tells the rest of the game what came of them.
 * Loading is driven by the readiness checks: asking whether an ad is there also starts a load when
 * it is time for one. Both kinds of show run as routines that hold back saving and silence the
 * music, then answer the request their caller got. WatchFor is the whole path for a rewarded
 * video, from the check and the toast to the statistics and the mission.
 */
#include "game/services/QVAdsHelper.h"

#include <algorithm>
#include <string_view>

#include "engine/base/Texts.h"
#include "game/core/ApplicationManager.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LateStart.h"
#include "game/progress/ProgressReports.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/services/CountAdjustStorage.h"
#include "game/ui/framework/PopupManager.h"
#include "platform/FullScreenAd.h"
#include "platform/RewardedAd.h"

namespace game {

using platform::FullScreenAd;
using platform::RewardedAd;

// Called for its side effect: the first check starts the first load.
static const LateStart firstAd(LateStart::Ads, [] { QVAdsHelper::Instance().IsInterstitialReady(); });

static bool NeedsNoVideo() { return DataManager::IsInited() && DataHelper::ShouldRemoveAllRV(); }

// Asks for at most one load in 20 seconds, however often it is called. A check at second 100 that
// finds nothing loads and sets nextLoad to 120; until then further checks only report isLoaded.
// Each kind of ad passes its own nextLoad, so neither delays the other.
template <class Ad>
static bool IsReady(Ad& ad, double now, double& nextLoad) {
    constexpr double secondsBetweenLoads = 20;
    if (!ad.isLoaded && now >= nextLoad) {
        nextLoad = now + secondsBetweenLoads;
        ad.load();
    }
    return ad.isLoaded;
}

bool QVAdsHelper::IsRewaredReady() {
    return NeedsNoVideo() || IsReady(RewardedAd::Current(), world.time.realNow, nextLoad);
}

// For paying players the check ends before IsReady, so none is loaded for them either.
bool QVAdsHelper::IsInterstitialReady() {
    return !DataManager::Instance().isPayingUser &&
           IsReady(FullScreenAd::Current(), world.time.realNow, nextInterstitialLoad);
}

Request<bool> QVAdsHelper::ShowInterstitial() {
    const Answer<bool> shown;
    world.routines.Start(ShowBetweenScreens(shown));
    return shown;
}

// Saving is held until the routine ends, so also while the answer is given and the next ad is
// asked for.
Routine QVAdsHelper::ShowBetweenScreens(Answer<bool> shown) {
    const Hold saving = ApplicationManager::HoldSaving();
    AudioManager::FadeMusic(0);
    // Nobody can look at one for so long: it has gone without a word.
    constexpr double longest = 60;
    const Request<bool> closed = FullScreenAd::Current().show();
    const FrameTime& time = World::Current().time;
    // Ends with the ad's answer or after 60 seconds of real time, so a platform that never answers
    // can't leave the game silent and the caller waiting.
    co_await Until(
        [closed, &time, end = time.realNow + longest] { return closed.IsAnswered() || time.realNow >= end; });
    AudioManager::FadeMusic(0.3f, 1);
    // IsAnswered comes first because after the time limit there is no answer to take; that case
    // counts as not shown.
    shown(closed.IsAnswered() && closed.TakeAnswer());
    Instance().IsInterstitialReady();  // the next one has time until the next run ends
}

Request<bool> QVAdsHelper::ShowRewarded(bool forceShow) {
    // Players who need no videos get true at once, without a routine or an ad; forceShow skips
    // this.
    if (!forceShow && NeedsNoVideo()) return true;
    const Answer<bool> watched;
    world.routines.Start(Show(watched));
    return watched;
}

// Unlike ShowBetweenScreens, this waits for the ad's answer without a time limit.
Routine QVAdsHelper::Show(Answer<bool> watched) {
    const Hold saving = ApplicationManager::HoldSaving();
    AudioManager::FadeMusic(0);
    const bool seen = co_await RewardedAd::Current().show();
    AudioManager::FadeMusic(0.3f, 1);
    // The caller hears the result before OnRvAdLoaded goes out to everybody.
    watched(seen);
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
    return std::ranges::count(counted, placement) != 0;
}

// Gives true only for a video that was watched to its end and took at least 5 seconds by the
// device's clock.
Request<bool> QVAdsHelper::WatchFor(std::string placement) {
    if (!Instance().IsRewaredReady()) {
        PopupManager::Instance().CreateToast(Texts::Of("Error/AdNotReady"));
        return false;
    }
    ApplicationManager::LogEvent("ad_start", {{"placement", placement}});
    // Nobody has seen a video that ends at once: it was skipped by a trick.
    constexpr double shortest = 5;
    // Where no video is needed the answer comes at once; the default date lies so far back that
    // the 5 seconds have passed all the same.
    const DateTime begin = NeedsNoVideo() ? DateTime() : Clock::Local();
    return Instance().ShowRewarded().Then(DataManager::Life(), [placement, begin](bool watched) {
        if (!watched) return false;
        if (CountsForMilestones(placement))
            CountAdjustStorage::Current().Count(&CountAdjustEventData::countAdComplete, "ad_complete");
        ApplicationManager::LogEvent("ad_complete", {{"placement", placement}});
        const bool wasSeen = (Clock::Local() - begin).TotalSeconds() >= shortest;
        if (wasSeen) ProgressReports::Current().onMissionValue(MissionValueType::WatchAd, 1);
        return wasSeen;
    });
}

}  // namespace game
