/*
 * Decides at each call, from the save and the remote AdsConfig, whether the banner may be shown;
 * nothing is kept between calls.
 */
#include "game/services/PlayerDataHelper.h"

#include <string>

#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"

namespace game {

bool PlayerDataHelper::IsForceShowBanner() {
    const auto& rules = RemoteConfig::Get<AdsConfig>();
    return rules.payersSeeBanner &&
           !DataManager::Instance().IsPurchaseAnyFromVersion(std::to_string(rules.versionWithoutBanner));
}

bool PlayerDataHelper::canShowBanner(bool forceValue) {
    // Comes before the force, so even a forced call gets false while there is no save to read.
    if (!DataManager::IsInited()) return false;
    DataManager& save = DataManager::Instance();
    // Payers pass only through IsForceShowBanner, and the stage limit holds for them as well.
    return forceValue || ((!save.isPayingUser || IsForceShowBanner()) &&
                          save.storyModeData->currentMap >= RemoteConfig::Get<AdsConfig>().bannerFromStage);
}

}  // namespace game
