// Advertising that nobody asked for: when it comes, and that the game goes on whatever becomes of it.

#include "engine/files/Preferences.h"
#include "engine/scene/Template.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ImageView.h"
#include "game/app/PretendedAds.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/offers/VideoAdInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Lasting.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/Session.h"
#include "game/player/services/BannerAdHelper.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/prompts/InterstitialAdHelper.h"
#include "game/ui/widgets/placing/AdBannerResizer.h"
#include "platform/BannerAd.h"
#include "platform/FullScreenAd.h"
#include "platform/RewardedAd.h"
#include "platform/Tracking.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Starts where no rule forbids an ad: the ad is loaded and answers at once, one run is counted,
// and the player is past the beginning and has not paid. Each test then changes only what it is
// about.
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
    // Tells whether show was called within 0.1 seconds. The routine stays in showing, so a caller
    // can also see whether the player is still kept waiting.
    bool ShowAfterRun() {
        const int before = shown;
        showing = world->routines.Start(InterstitialAdHelper::CheckAndShowAds());
        Pass(0.1);
        return shown > before;
    }
    void TakeThanks() {
        const auto& popups = PopupManager::Instance().PopupsActive();
        ASSERT_EQ(popups.size(), 1u);
        Pass(1);
        Tap(*popups.back()->GetObject().FindDescendant("submit"), 2);
    }

    platform::FullScreenAd& ad = platform::FullScreenAd::Current();
    int shown = 0;
    Routine showing;
};

TEST_F(AdsTest, OneComesAfterARunUnlessARuleSparesIt) {
    // Each rule is broken alone and restored before the next. The season has to be last: its
    // restore does nothing, because the following call, with the map unchanged, proves that it
    // spares the player only once.
    const struct {
        const char* rule;
        std::function<void()> change;
        std::function<void()> restore;
    } rules[] = {
        {"who has paid", [] { Save().isPayingUser = true; }, [] { Save().isPayingUser = false; }},
        {"no battle since the last", [] { Save().countGamePlayToShowVideoAds = 0; },
         [] { Save().countGamePlayToShowVideoAds = 1; }},
        {"a video revived", [] { Session::Current().didShowReviveVideoAd = true; },
         [] { Session::Current().didShowReviveVideoAd = false; }},
        {"a video for a chest", [] { Session::Current().justWatchRvBox = true; },
         [] { Session::Current().justWatchRvBox = false; }},
        {"a video for gold", [] { Session::Current().justWatchRVGoldBonus = true; },
         [] { Session::Current().justWatchRVGoldBonus = false; }},
        {"none is loaded", [this] { ad.isLoaded = false; }, [this] { ad.isLoaded = true; }},
        {"the season opens",
         [] { Save().storyModeData->currentMap = GameInformation::Instance().stageUnlockBattlePass; }, [] {}},
    };
    for (const auto& [rule, change, restore] : rules) {
        change();
        EXPECT_FALSE(ShowAfterRun()) << rule;
        EXPECT_FALSE(showing) << rule << ": the player goes on at once";
        restore();
    }
    EXPECT_TRUE(ShowAfterRun()) << "the season opens once";
    TakeThanks();
    // The ad used up the counted run; with it given back, only the time since the last ad can
    // refuse.
    Save().countGamePlayToShowVideoAds = 1;
    EXPECT_FALSE(ShowAfterRun()) << "ten seconds lie between two";
    Pass(8);
    EXPECT_TRUE(ShowAfterRun());
}

TEST_F(AdsTest, TheFirstMinuteHasNone) {
    // A new World drops the minute that the fixture let pass. The member ad was bound before it,
    // so the test asks for Current() again.
    world.emplace();
    ApplicationManager::Instance();
    Pass(0.1);
    Save().countGamePlayToShowVideoAds = 1;
    platform::FullScreenAd::Current().isLoaded = true;
    platform::FullScreenAd::Current().show = [this] { return Request<bool>(++shown > 0); };
    EXPECT_FALSE(ShowAfterRun());
    // The count isn't set again, so a refused ad must not have used it up.
    Pass(60);
    EXPECT_TRUE(ShowAfterRun());
}

TEST_F(AdsTest, TheStorySparesBeginnersAndWhereItIsWantedLosers) {
    const auto comes = [this](int map, bool isWin) {
        const int before = shown;
        Save().countGamePlayToShowVideoAds = 1;
        world->routines.Start(InterstitialAdHelper::CheckAndShowAdsStoryMode(map, isWin));
        // Longer than the ten seconds between two ads, so that only the map and the result decide.
        // Thanks that nobody read are cleared away for the next call.
        Pass(12);
        PopupManager::Instance().UnActiveAllPopups();
        return shown > before;
    };
    EXPECT_FALSE(comes(2, true));
    EXPECT_TRUE(comes(3, true));
    EXPECT_TRUE(comes(3, false));
}

TEST_F(AdsTest, TheGameGoesOnWhateverBecomesOfTheAd) {
    // Stays unanswered through the whole loop, which lets the third way hang until it is answered
    // far too late.
    const Answer<bool> closed;
    const struct {
        const char* ad;
        std::function<Request<bool>()> show;
        double seconds;
        bool isThanked;
    } ways[] = {
        {"is closed", [] { return true; }, 0.1, true},
        {"can't be shown", [] { return false; }, 0.1, false},
        {"never answers", [closed] { return Request<bool>(closed); }, 9, false},
    };
    for (const auto& [what, show, seconds, isThanked] : ways) {
        // Lets the pause between two ads run out, or the later ways would never get as far as
        // show.
        Pass(10);
        Save().countGamePlayToShowVideoAds = 1;
        ad.show = show;
        const int diamonds = Player().diamond;
        showing = world->routines.Start(InterstitialAdHelper::CheckAndShowAds());
        Pass(seconds);
        // Thanks are worth one diamond, and only an ad that was really shown earns them. The
        // hanging one has to be given up within 9 seconds.
        EXPECT_EQ(Player().diamond, diamonds + isThanked) << what;
        EXPECT_EQ(!!showing, isThanked) << what << ": thanks are read first";
        if (isThanked) TakeThanks();
        EXPECT_FALSE(showing) << what;
    }
    closed(true);
    Pass(1);
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty()) << "it was over by then";
}

TEST_F(AdsTest, TheBannerIsForThosePlayersWhoNeverPaidOrLongAgo) {
    // Neither plain numbers nor plain text would sort these: as a number 40 is below 30800, yet it
    // counts as recent, and as text "100000" comes before "30900". The limit lies above 30800 and
    // no higher than 30900.
    const struct {
        const char* version;
        bool seesBanner;
    } purchases[] = {{"30800", true}, {"38", true}, {"30900", false}, {"40", false}, {"100000", false}};
    EXPECT_TRUE(BannerAdHelper::canShowBanner());
    Save().isPayingUser = true;
    for (const auto& [version, seesBanner] : purchases) {
        // Leaves a single purchase, so that its version alone decides.
        Player().listPurchasedIAP.clear();
        Player().AddPurchaseIap("gems", version);
        EXPECT_EQ(BannerAdHelper::canShowBanner(), seesBanner) << version;
        EXPECT_TRUE(BannerAdHelper::canShowBanner(true));
    }
}

TEST_F(AdsTest, ItComesBeforeTheResultIsTold) {
    Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
    Open(0.1);
    const auto isTold = [this] {
        const Object* result = world->Scene().FindDescendant("endless result");
        return result && result->FindDescendant("view")->IsActive();
    };
    // Waits up to five seconds for the ad, then one more, in which the result must stay hidden.
    // Only taking the thanks lets it appear.
    for (int i = 0; i < 50 && shown == 0; ++i) Pass(0.1);
    Pass(1);
    EXPECT_EQ(shown, 1);
    EXPECT_FALSE(isTold());
    TakeThanks();
    EXPECT_TRUE(isTold());
}

TEST_F(AdsTest, AVideoPaysOnceWhateverBecomesOfIt) {
    // The player watches for secondsSeen and presses back; nothing may be answered until
    // secondsUntilAnswer has begun to run. Six seconds of a good video pay, two don't, and a
    // hanging one is refused within 8 seconds of the press.
    const struct {
        PretendedAd kind;
        double secondsSeen, secondsUntilAnswer;
        bool pays;
    } videos[] = {{PretendedAd::Good, 6, 0, true},       {PretendedAd::Good, 2, 0, false},
                  {PretendedAd::Failing, 0, 0, false},   {PretendedAd::Hanging, 6, 8, false},
                  {PretendedAd::PayingLate, 6, 3, true}, {PretendedAd::Unpaid, 6, 0, false}};
    for (const auto& [kind, secondsSeen, secondsUntilAnswer, pays] : videos) {
        PretendAds(kind);
        int paid = 0, refused = 0;
        // The callback refers to the counters of this round, so every request has to be settled
        // before the round ends. Comparing them with pays and !pays also catches a second answer.
        QVAdsHelper::WatchFor("gold").Then(DataManager::Life(),
                                           [&](bool watched) { ++(watched ? paid : refused); });
        Pass(secondsSeen);
        PressBackKeyController::Instance().Press();  // closes it, where it still is
        Pass(0.2);
        if (secondsUntilAnswer > 0) EXPECT_EQ(paid + refused, 0) << static_cast<int>(kind);
        Pass(secondsUntilAnswer);
        EXPECT_EQ(paid, pays) << static_cast<int>(kind);
        EXPECT_EQ(refused, !pays) << static_cast<int>(kind);
    }
    const CountAdjustEventData& counts = CountAdjustStorage::Current().data;
    // Of six videos the failing one never counts as shown, and it is the only failure: the hanging
    // one isn't counted as such. The rewards are the good video seen for 6 seconds and the one
    // paying late.
    EXPECT_EQ(counts.countRwShow, 5);
    EXPECT_EQ(counts.countRwFail, 1);
    EXPECT_EQ(counts.countRwReward, 2);
}

TEST_F(AdsTest, WhatWasWatchedPaysHoweverShortItWasAndWhateverTheClockDid) {
    auto& video = platform::RewardedAd::Current();
    video.isLoaded = true;
    int told = 0, paid = 0;
    ProgressReports::Current().onMissionValue.Add(
        [&](MissionValueType what, int value) { told += what == MissionValueType::WatchAd ? value : 0; });
    const auto watch = [&] {
        QVAdsHelper::WatchFor("gold").Then(nullptr, [&](bool watched) { paid += watched; });
    };
    // The clock moves inside show, in the last round an hour backwards, so a payment that measured
    // the time watched would go wrong.
    for (const double seconds : {0.1, 30.0, -3600.0}) {
        video.show = [seconds] {
            Clock::Pass(seconds);
            return true;
        };
        watch();
        Pass(0.2);
    }
    EXPECT_EQ(paid, 3);

    // The video answers only after the wait was given up. That pays nobody at once but is noted as
    // one owed, which the next wish collects though no video is loaded. The debt is used once, so
    // paid ends at 4, and the mission counts the same 4.
    std::optional<Answer<bool>> answer(std::in_place);
    video.show = [&answer] { return Request<bool>(*answer); };
    watch();
    Pass(10);
    EXPECT_EQ(paid, 3) << "nobody waits any longer";
    (*answer)(true);
    video.isLoaded = false;
    EXPECT_EQ(Preferences::Current().Int("videoOwed"), 1) << "also when the game begins anew";
    watch();
    EXPECT_EQ(paid, 4) << "the next wish needs no video";
    watch();
    EXPECT_EQ(paid, 4);
    EXPECT_EQ(told, 4);
}

TEST_F(AdsTest, VideosPaySoOftenADayAndNotOneAfterTheOther) {
    EXPECT_TRUE(VideoReward::eggRemoval.CanWatch()) << "at once in a new save";
    EXPECT_FALSE(VideoReward::gold.CanWatch());
    Pass(121);
    EXPECT_TRUE(VideoReward::gold.CanWatch());
    VideoReward::gold.Count();
    EXPECT_FALSE(VideoReward::gold.CanWatch());

    VideoAdData& videos = *Save().videoAdData;
    // Three hours must shrink to the usual wait, since 121 seconds later gold is on offer again.
    videos.nextEarnGoldTime = DateTimeHelper::GetTimeNow() + TimeSpan::Hours(3);  // the clock was put back
    EXPECT_FALSE(VideoReward::gold.CanWatch());
    Pass(121);
    EXPECT_TRUE(VideoReward::gold.CanWatch());

    videos.earnedGoldCount = VideoAdInfo::Instance().maxEarnGoldPerDay;
    // With no time left to wait, only the daily count can refuse, and the new day clears it.
    videos.nextEarnGoldTime = {};
    videos.piggyStageRVCount = 3;
    EXPECT_FALSE(VideoReward::gold.CanWatch());
    videos.ResetOnNewDay();
    EXPECT_TRUE(VideoReward::gold.CanWatch());
    EXPECT_EQ(videos.piggyStageRVCount, 0);
}

TEST_F(AdsTest, WhoOwnsTheCardSeesAGiftInPlaceOfTheFilm) {
    Object& button = Template::Load("ui/buying/buy-button")->Create(&world->Scene());
    const auto& film = button.FindDescendant("film")->Get<ImageView>();
    const auto before = film.Shown();
    // The button exists before the card is bought, so it has to change its picture on the event
    // and not just when it is created.
    PurchasePremiumCard(PremiumCard::super);
    EventSystemServiceStatic::DispatchAll(GameEvent::OnActiveSkipAd);
    EXPECT_NE(film.Shown(), before);
}

TEST_F(AdsTest, KnowNothingOfThePlayerUntilAskedAndAllowed) {
    platform::Tracking& device = platform::Tracking::Current();
    std::optional<bool> answer;
    device.ask = [&] { return answer; };
    // The order matters: no answer leaves things as they were, which is false at first but true
    // after the yes. Only a clear no takes the permission back.
    for (const auto& [said, known] :
         {std::pair(std::optional<bool>(), false), {true, true}, {{}, true}, {false, false}}) {
        answer = said;
        QVAdsHelper::RequestAppTrackingTransparency();
        EXPECT_EQ(ad.mayKnowPlayer, known);
        EXPECT_EQ(platform::BannerAd::Current().mayKnowPlayer, known);
    }
}

TEST_F(AdsTest, AtADesktopTheBannerIsACard) {
    PretendAds();
    auto& banner = platform::BannerAd::Current();
    const auto isSeen = [] {
        return LastingObjects::Find("ui/ad-banner")->FindDescendant("view")->IsActive();
    };
    EXPECT_FALSE(isSeen());
    banner.Show(true);
    EXPECT_TRUE(isSeen());
    banner.Show(false);
    EXPECT_FALSE(isSeen());
    PretendAds(PretendedAd::Failing);
    banner.Show(true);
    EXPECT_FALSE(isSeen());
}

TEST_F(AdsTest, ScreensMakeRoomForTheBanner) {
    Object& screen = Object::Create("screen", &world->Scene());
    Box& box = screen.Add<Box>();
    screen.Add<Canvas>();
    screen.Add<AdBannerResizer>();
    auto& banner = platform::BannerAd::Current();
    // Measures what is seen on the screen, because room can be made by scaling as well as by a
    // smaller box. That is how 71.5 can be lost while the box stays at least as high as the
    // design.
    const auto height = [&] { return box.Size().y * screen.LocalScale().y / Canvas::pixel; };
    const float whole = height();
    BannerAdHelper::Current().LoopRequestShowBanner();
    banner.isLoaded = true;
    Pass(5);
    EXPECT_FALSE(banner.isShown) << "it came too late: a thumb may be on its way";
    EXPECT_EQ(height(), whole);
    BannerAdHelper::Current().LoopRequestShowBanner();  // the next screen
    // The room is made at once, before the banner appears, so nothing moves under a thumb when it
    // does.
    EXPECT_NEAR(height(), whole - 71.5f, 0.1f);
    EXPECT_GE(box.Size().y, Canvas::designSize.y) << "pages have all the room that they were made for";
    Pass(0.1);
    EXPECT_TRUE(banner.isShown);
    Save().isPayingUser = true;
    // The purchase names no version and has to count as recent, or the banner would stay.
    Player().AddPurchaseIap("gems");
    Pass(5);
    EXPECT_FALSE(banner.isShown);
    EXPECT_NEAR(height(), whole - 71.5f, 0.1f) << "nothing moves before the next screen";
    const Routine visit = world->routines.Start(MenuScreen::Visit("ui/menu/gifts/letters", {}));
    EXPECT_EQ(height(), whole);
}

}  // namespace
}  // namespace game
