/*
 * Decides whether a full-screen ad may come now, shows it and gives a diamond for it.
 * CheckAndShowAdsStoryMode adds two rules of the story and then hands over to CheckAndShowAds.
 * That asks WhyNone, checks that an ad is loaded, updates the counters, shows the ad and its
 * thanks, and at times leads on to the premium cards. Counts are kept in the save, flags in the
 * session, and limits in AdsConfig.
 */
#include "game/ui/prompts/InterstitialAdHelper.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/LogEvent.h"
#include "game/core/Names.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

// The map that opens the season has enough to show by itself, once.
static bool HasJustOpenedSeason() {
    // Answers true once: the preference is set on the way, so asking again gives false.
    Preferences& preferences = Preferences::Current();
    if (preferences.Int(Preference::seasonPassSeen) != 0 ||
        Story().currentMap != Features::MapOf(Feature::SeasonPass))
        return false;
    preferences.Set(Preference::seasonPassSeen, 1);
    return true;
}

// The order matters at the end: HasJustOpenedSeason uses up its single answer when asked, so it
// comes after the rules that merely read.
std::string InterstitialAdHelper::WhyNone() const {
    const DataManager& save = DataManager::Instance();
    const Session& session = Session::Current();
    const auto& rules = RemoteConfig::Get<AdsConfig>();
    const double now = world.time.realNow;
    if (save.isPayingUser) return "the player has paid";
    if (save.countGamePlayToShowVideoAds < rules.battlesBetween) return "too few battles";
    if (now < rules.secondsFromStart) return "the game has just begun";
    if (!rules.followsReviveVideo && session.didShowReviveVideoAd) return "a video revived the ship";
    if (!rules.followsBoxVideo && session.justWatchRvBox) return "a video opened a chest";
    if (!rules.followsGoldVideo && session.justWatchRVGoldBonus) return "a video brought gold";
    // timeBeginShow starts at 0, so this also holds back the first ad: with 60 seconds from the
    // start and 180 between ads, none comes before 180.
    if (now - timeBeginShow < rules.secondsBetween) return "the last one was just now";
    if (HasJustOpenedSeason()) return "the season has just opened";
    return {};
}

// Some days bring an offer as well: the card that helps to pay for the game in another way.
static bool IsCardOffered() {
    // Expects interstitialShowOnDay to include the ad that is about to come; with placeOfCardOffer
    // at 1, the offer goes with the ad that raises the count to 1. The count of offers rises only
    // when one is really made.
    PlayerData& player = Player();
    if (player.countPopupPremiumForInterstitial >=
            GameInformation::Instance().autoPopupPremiumPackForInterstitialPerDay ||
        IsPurchasedCard(PremiumCard::normal) || IsPurchasedCard(PremiumCard::super) ||
        RemoteConfig::Get<AdsConfig>().placeOfCardOffer != player.interstitialShowOnDay)
        return false;
    ++player.countPopupPremiumForInterstitial;
    return true;
}

Routine InterstitialAdHelper::CheckAndShowAds() {
    auto& self = World::Current().Get<InterstitialAdHelper>();
    if (const std::string reason = self.WhyNone(); !reason.empty())
        co_return LogInfo("no full-screen ad: " + reason);
    if (!QVAdsHelper::Instance().IsInterstitialReady())
        co_return LogInfo("no full-screen ad: none is loaded");

    DataManager& save = DataManager::Instance();
    // Counters and flags change before the ad is awaited, so a second call meanwhile finds the
    // battles at 0 and the last ad just begun.
    save.countGamePlayToShowVideoAds = 0;
    Session& session = Session::Current();
    session.justWatchRvBox = session.justWatchRVGoldBonus = false;
    self.timeBeginShow = self.world.time.realNow;
    CountAdjustStorage::Current().Count(&CountAdjustEventData::countAdInterstitialShow,
                                        "ad_interstitial_show");
    LogEvent("ad_interstitial_show");
    ++Player().interstitialShowOnDay;
    // Settled before the ad begins and kept in a local, so the cards open afterwards even if the
    // ad wasn't shown.
    const bool offersCard = IsCardOffered();
    DataManager::MarkChanged();

    // Who has seen it is thanked, whatever has become of the screen meanwhile.
    const bool isThanked =
        co_await QVAdsHelper::Instance().ShowInterstitial().Then(DataManager::Life(), [](bool wasShown) {
            if (!wasShown) return false;
            // Given inside Then, which is bound to the life of the DataManager and not to a
            // screen. The popup below only tells of the diamond and doesn't add another.
            InventoryData::AddStackableItem(ItemID::diamond, 1);
            DataManager::MarkChanged();
            return true;
        });
    if (isThanked)
        co_await PopupManager::Instance().CreatePopupReward({ItemID::diamond, 1},
                                                            Texts::Of("UI/Reward for watching ads"));
    if (offersCard) co_await Go("PremiumCards");
}

Routine InterstitialAdHelper::CheckAndShowAdsStoryMode(int stage, bool isWin) {
    const auto& rules = RemoteConfig::Get<AdsConfig>();
    // Both rules come before CheckAndShowAds, so a refusal here leaves counters and the season's
    // one answer untouched.
    if (stage < rules.firstStage) co_return LogInfo("no full-screen ad: the story has just begun");
    if (!isWin && !rules.followsLostStages) co_return LogInfo("no full-screen ad: the map was lost");
    co_await CheckAndShowAds();
}

}  // namespace game
