#include "game/services/QVAdsHelper.h"

#include <algorithm>
#include <string_view>

#include "engine/base/Texts.h"
#include "game/core/ApplicationManager.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/progress/ProgressReports.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/services/CountAdjustStorage.h"
#include "game/ui/framework/PopupManager.h"
#include "platform/RewardedAd.h"

namespace game {

using platform::RewardedAd;

static bool NeedsNoVideo() { return DataManager::IsInited() && DataHelper::ShouldRemoveAllRV(); }

bool QVAdsHelper::IsRewaredReady() {
    if (NeedsNoVideo()) return true;
    constexpr double secondsBetweenLoads = 20;
    RewardedAd& ad = RewardedAd::Current();
    if (!ad.isLoaded && world.time.realNow >= nextLoad) {
        nextLoad = world.time.realNow + secondsBetweenLoads;
        ad.load();
    }
    return ad.isLoaded;
}

Request<bool> QVAdsHelper::ShowRewarded(bool forceShow) {
    if (!forceShow && NeedsNoVideo()) return true;
    const Answer<bool> watched;
    world.routines.Start(Show(watched));
    return watched;
}

Routine QVAdsHelper::Show(Answer<bool> watched) {
    const Hold saving = ApplicationManager::HoldSaving();
    AudioManager::FadeMusic(0);
    const bool seen = co_await RewardedAd::Current().show();
    AudioManager::FadeMusic(0.3f, 1);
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

Request<bool> QVAdsHelper::WatchFor(std::string placement) {
    if (!Instance().IsRewaredReady()) {
        PopupManager::Instance().CreateToast(Texts::Of("Error/AdNotReady"));
        return false;
    }
    ApplicationManager::LogEvent("ad_start", {{"placement", placement}});
    // Nobody has seen a video that ends at once: it was skipped by a trick.
    constexpr double shortest = 5;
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
