/*
 * Decides who sees the banner and runs a loop that loads it and shows or hides it.
 * LoopRequestShowBanner settles once whether the screen leaves room; the loop then looks every two
 * seconds at that room, the scene and the player's right to see it. Room can therefore be kept
 * while the banner itself is hidden.
 */
#include "game/player/services/BannerAdHelper.h"

#include <algorithm>
#include <string>
#include <utility>

#include "engine/scene/Scenes.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Names.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/SceneLoader.h"
#include "platform/BannerAd.h"

namespace game {

bool BannerAdHelper::IsForceShowBanner() {
    const auto& rules = RemoteConfig::Get<AdsConfig>();
    return rules.payersSeeBanner &&
           !DataManager::Instance().IsPurchaseAnyFromVersion(std::to_string(rules.versionWithoutBanner));
}

bool BannerAdHelper::canShowBanner(bool forceValue) {
    if (!DataManager::IsInited()) return false;
    DataManager& save = DataManager::Instance();
    // Without force both must hold: the player has not paid or is a payer who sees it anyway, and
    // the story has reached the configured stage.
    return forceValue || ((!save.isPayingUser || IsForceShowBanner()) &&
                          Story().currentMap >= RemoteConfig::Get<AdsConfig>().bannerFromStage);
}

void BannerAdHelper::MakeRoom(bool room) {
    if (std::exchange(hasRoom, room) != room) roomChanged();
}

void BannerAdHelper::ClearLoopShowBanner() {
    bannerLoop.Stop();
    MakeRoom(false);
}

void BannerAdHelper::LoopRequestShowBanner() {
    MakeRoom(platform::BannerAd::Current().isLoaded && canShowBanner());
    // An earlier loop ends first, so that two never steer the same banner.
    bannerLoop.Stop();
    bannerLoop = World::Current().routines.Start(ShowBanner());
}

Routine BannerAdHelper::ShowBanner() {
    auto& banner = platform::BannerAd::Current();
    const FrameTime& time = World::Current().time;
    constexpr double longestPause = 120;  // where there is no connection it isn't asked for all the time
    double pause = 2, nextLoad = 0;
    while (true) {
        const bool isLoading =
            SceneLoader::Instance().IsLoading() || Scenes::Current().Name() == SceneName::splash;
        if (banner.isLoaded) {
            pause = 2;
        } else if (time.realNow >= nextLoad) {
            // The exchange yields the old pause and stores the doubled one: attempts that fail are
            // followed by waits of 2, 4, 8, 16, 32, 64 and then 120 seconds. A loaded banner sets
            // it back to 2.
            nextLoad = time.realNow + std::exchange(pause, std::min(2 * pause, longestPause));
            banner.load();
        }
        banner.Show(Current().HasRoom() && !SceneLoader::IsInGameplayScene() && !isLoading &&
                    canShowBanner());
        co_await RealSeconds(2);
    }
}

}  // namespace game
