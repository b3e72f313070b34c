// Advertising that nobody asked for: when it comes, and that the game goes on whatever becomes of it.

#include "engine/files/Preferences.h"
#include "game/catalogue/GameInformation.h"
#include "game/services/InterstitialAdHelper.h"
#include "game/services/PlayerDataHelper.h"
#include "game/services/RemoteConfig.h"
#include "game/services/config/AdsConfig.h"
#include "game/ui/framework/PopupManager.h"
#include "platform/FullScreenAd.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Starts from a state in which an ad may come: a minute has passed, one is loaded, a battle was
// played and nobody has paid. A test then changes one condition and sees whether the ad still
// comes. The ad's show function is replaced by one that counts in shown and answers at once.
class AdsTest : public MenuTest {
  protected:
    AdsTest() {
        Pass(61);  // the first minute is free of them
        ad.isLoaded = true;
        ad.show = [this] {
            ++shown;
            return Request<bool>(true);
        };
        Save().countGamePlayToShowVideoAds = 1;
        Save().storyModeData->currentMap = 4;
        Save().isPayingUser = false;
    }
    // Compares the count before and after, so earlier ads don't matter. The routine stays in
    // showing, which lets a test see whether the game is still waiting.
    bool ShowAfterRun() {
        const int before = shown;
        showing = world->routines.Start(InterstitialAdHelper::CheckAndShowAds());
        Pass(0.1);
        return shown > before;
    }
    void TakeThanks() {
        const auto& popups = PopupManager::Instance().PopupsActive();
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_EQ(popups.size(), 1u);
        Pass(1);
        Tap(*popups.back()->GetObject().FindDescendant("submit"), 2);
    }

    platform::FullScreenAd& ad = platform::FullScreenAd::Current();
    int shown = 0;
    Routine showing;
};

TEST_F(AdsTest, OneComesAfterARunUnlessARuleSparesIt) {
    // Every entry breaks one condition and then restores it, so a refusal can be put down to that
    // rule alone. The last restores nothing: the map stays at the unlocking stage, and the next
    // run must bring an ad all the same.
    const struct {
        const char* rule;
        std::function<void()> change;
        std::function<void()> restore;
    } rules[] = {
        {"who has paid", [] { Save().isPayingUser = true; }, [] { Save().isPayingUser = false; }},
        {"no battle since the last", [] { Save().countGamePlayToShowVideoAds = 0; },
         [] { Save().countGamePlayToShowVideoAds = 1; }},
        {"a video revived", [] { Save().didShowReviveVideoAd = true; },
         [] { Save().didShowReviveVideoAd = false; }},
        {"a video for a chest", [] { Save().justWatchRvBox = true; }, [] { Save().justWatchRvBox = false; }},
        {"a video for gold", [] { Save().justWatchRVGoldBonus = true; },
         [] { Save().justWatchRVGoldBonus = false; }},
        {"none is loaded", [this] { ad.isLoaded = false; }, [this] { ad.isLoaded = true; }},
        {"the season opens",
         [] { Save().storyModeData->currentMap = GameInformation::Instance().stageUnlockBattlePass; }, [] {}},
    };
    for (const auto& [rule, change, restore] : rules) {
        change();
        EXPECT_FALSE(ShowAfterRun()) << rule;
        // A routine that has ended converts to false, so a refusal must not leave the caller
        // waiting even for the 0.1 s that were played.
        EXPECT_FALSE(showing) << rule << ": the player goes on at once";
        restore();
    }
    EXPECT_TRUE(ShowAfterRun()) << "the season opens once";
    TakeThanks();
    // Set again so that the short time since the last ad is the one reason left for a refusal.
    Save().countGamePlayToShowVideoAds = 1;
    EXPECT_FALSE(ShowAfterRun()) << "ten seconds lie between two";
    Pass(8);
    // The count isn't set again here, so the refused run must not have used it up.
    EXPECT_TRUE(ShowAfterRun());
}

TEST_F(AdsTest, TheFirstMinuteHasNone) {
    // The constructor has already let 61 s pass, so a new world is needed to be back in the first
    // minute. The ad is then fetched through Current() again, because the member ad was bound
    // before the world was replaced.
    world.emplace();
    ApplicationManager::Instance();
    Pass(0.1);
    Save().countGamePlayToShowVideoAds = 1;
    platform::FullScreenAd::Current().isLoaded = true;
    platform::FullScreenAd::Current().show = [this] { return Request<bool>(++shown > 0); };
    EXPECT_FALSE(ShowAfterRun());
    // Together with the two steps of 0.1 s before, this makes 60.2 s and so passes the minute.
    Pass(60);
    EXPECT_TRUE(ShowAfterRun());
}

TEST_F(AdsTest, TheStorySparesBeginnersAndWhereItIsWantedLosers) {
    // The 12 s let the ad be shown and also cover the ten seconds that must lie between two.
    // Closing the popups removes the thanks before the next call.
    const auto comes = [this](int map, bool isWin) {
        const int before = shown;
        Save().countGamePlayToShowVideoAds = 1;
        world->routines.Start(InterstitialAdHelper::CheckAndShowAdsStoryMode(map, isWin));
        Pass(12);
        PopupManager::Instance().UnActiveAllPopups();
        return shown > before;
    };
    // Map 2 is still spared and map 3 is not. Losing there makes no difference under the settings
    // this test runs with.
    EXPECT_FALSE(comes(2, true));
    EXPECT_TRUE(comes(3, true));
    EXPECT_TRUE(comes(3, false));
}

TEST_F(AdsTest, TheGameGoesOnWhateverBecomesOfTheAd) {
    // Kept outside the table so that the request can still be answered after the game has stopped
    // waiting for it.
    const Answer<bool> closed;
    const struct {
        const char* ad;
        std::function<Request<bool>()> show;
        double seconds;
    } ways[] = {
        {"is closed", [] { return true; }, 0.1},
        {"can't be shown", [] { return false; }, 0.1},
        {"never answers", [closed] { return Request<bool>(closed); }, 61},
    };
    for (const auto& [what, show, seconds] : ways) {
        // Keeps the ten-second rule from refusing the ad of this round.
        Pass(10);
        Save().countGamePlayToShowVideoAds = 1;
        ad.show = show;
        const int diamonds = Player().diamond;
        showing = world->routines.Start(InterstitialAdHelper::CheckAndShowAds());
        Pass(seconds);
        // The diamond is given in all three cases, even when the ad could not be shown. After 61 s
        // without an answer the game has given up waiting.
        EXPECT_EQ(Player().diamond, diamonds + 1) << what;
        EXPECT_TRUE(showing) << "the thanks are read first";
        TakeThanks();
        EXPECT_FALSE(showing) << what;
    }
    // An answer that comes this late must not open a second popup of thanks.
    closed(true);
    Pass(1);
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty()) << "it was over by then";
}

TEST_F(AdsTest, TheBannerIsForThosePlayersWhoNeverPaidOrLongAgo) {
    // Short versions aren't compared as plain numbers: 40 is less than 30900 and yet counts as
    // later. Nor is it a comparison of text, by which 100000 would come before 30900.
    const struct {
        const char* version;
        bool seesBanner;
    } purchases[] = {{"30800", true}, {"38", true}, {"30900", false}, {"40", false}, {"100000", false}};
    EXPECT_TRUE(PlayerDataHelper::canShowBanner());
    Save().isPayingUser = true;
    for (const auto& [version, seesBanner] : purchases) {
        // Leaves one purchase in the list, so its version alone decides.
        Player().listPurchasedIAP.clear();
        Player().AddPurchaseIap("gems", version);
        EXPECT_EQ(PlayerDataHelper::canShowBanner(), seesBanner) << version;
        // Passing true shows the banner whatever was bought.
        EXPECT_TRUE(PlayerDataHelper::canShowBanner(true));
    }
}

}  // namespace
}  // namespace game
