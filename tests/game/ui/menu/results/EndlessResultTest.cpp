// The result of an endless run: what one tap shows, and that its chest is opened once, whatever the player
// does.

#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/rewards/GamePlayAdditionalRewardInfo.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/Session.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "game/ui/menu/results/found/CoinDropPanel.h"
#include "platform/RewardedAd.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Plays the result screen of an endless run from a prepared score, and watches what it pays.
// OpenResult hands the result to the session and opens the menu, which brings up the screen. Hurry
// then skips the counting, so that the buttons can be used. Videos are replaced by a function that
// answers at once, and opened chests are counted from the mission reports, which go on even when
// the screen is gone. Tests wrap OpenResult in ASSERT_NO_FATAL_FAILURE, because a failed ASSERT in
// it would leave the helper alone and the test would go on without a screen.
class EndlessResultTest : public MenuTest {
  protected:
    EndlessResultTest() {
        // The result is declared further down but already exists here: members get their initial
        // values before the constructor's body runs. 1,000 and 250 make the 1,250 that the tests
        // look for.
        CollectionInfo& run = result->gamePlayCollectInfo;
        run.basicScore = 1'000;
        run.bonusScore = 250;
        run.SetScore(1'250);
        run.highScore = 5'000;
        run.basicGold = 100;
        run.SetGold(120);
        result->mode = GamePlayMode::Endless;
        ProgressReports::Current().onMissionValue.Add([this](MissionValueType what, int value) {
            if (what == MissionValueType::OpenVideoGiftBox) chestsOpened += value;
        });
    }
    // Null once the screen has been left, which is how tests see that it closed. Part may be used
    // only while it is there.
    Object* Screen() { return world->Scene().FindDescendant("endless result"); }
    Object& Part(const char* name) { return *Screen()->FindDescendant(name); }
    void OpenResult() {
        // Makes the same result count as new, so a test can open it several times in a loop.
        result->isShown = false;
        Session::Current().dataSubmitScore = result;
        Open(0.1);
        // Waits up to five seconds for the skip button. It stops as soon as that is there, so that
        // little of the counting is missed.
        for (int i = 0; i < 50 && !(Screen() && Part("skip").IsActive()); ++i) Pass(0.1);
        Pass(0.3);
        ASSERT_TRUE(Screen() && Part("skip").IsActive());
    }
    void Hurry() { Tap(Part("skip"), 0.6); }
    void ShowVideos(bool areWatched) {
        auto& ad = platform::RewardedAd::Current();
        ad.isLoaded = true;
        // Replaces the whole video: it is counted, six seconds go by on the clock, and the answer
        // says whether it was watched to its end.
        ad.show = [this, areWatched] {
            ++videos;
            Clock::Pass(6);  // seen to its end
            return Request<bool>(areWatched);
        };
    }
    // Closes the uppermost popup only. Rewards come one at a time, so there is one call for each.
    void CloseReward() {
        const auto& popups = PopupManager::Instance().PopupsActive();
        ASSERT_FALSE(popups.empty());
        Tap(*popups.back()->GetObject().FindDescendant("submit"), 2);
    }

    std::shared_ptr<DataSubmitScore> result = std::make_shared<DataSubmitScore>();
    int videos = 0, chestsOpened = 0;
};

TEST_F(EndlessResultTest, OneTapTellsTheRest) {
    const auto pet = std::make_shared<PetDetail>();
    pet->petType = PetType::Pet_00;
    pet->level = 9;
    pet->exp = 900;
    result->mainPetLeftDetail = pet;
    result->gamePlayCollectInfo.petOnLeft = {2, 100};
    // 10 of 10 points: the gift box is full and can be unpacked.
    result->endlessModeRewardData = {.limitPoint = 10,
                                     .currentPoint = 10,
                                     .canGetCurrentReward = true,
                                     .rewards = {{ItemID::gold, 5}, {ItemID::diamond, 1}}};
    const int gold = Player().gold;
    ASSERT_NO_FATAL_FAILURE(OpenResult());
    // Before the tap the score has not reached its end yet. Without this check the one after the
    // tap would prove little.
    EXPECT_FALSE(Part("text score").Get<Label>().Text().starts_with("1,250"));
    Hurry();
    EXPECT_TRUE(Part("text score").Get<Label>().Text().starts_with("1,250"));
    EXPECT_NE(Part("text score").Get<Label>().Text().find("(+250)"), std::string::npos);
    EXPECT_TRUE(Part("txt level").Get<Label>().Text().ends_with("9"));
    // The result has a pet on the left only, so the right one is hidden.
    EXPECT_FALSE(Part("pet on right").IsActive());
    // One entry for the gold of the run and two for the box.
    EXPECT_EQ(Part("content").ChildCount(), 3u) << "gold, and what was in the box";
    // The gold was read before the screen opened. Showing the rewards must not pay them a second
    // time.
    EXPECT_EQ(Player().gold, gold) << "which the player had before";
}

TEST_F(EndlessResultTest, AFullGiftBoxIsUnpackedBeforeThePlayersEyes) {
    result->endlessModeRewardData = {.limitPoint = 10,
                                     .currentPoint = 10,
                                     .canGetCurrentReward = true,
                                     .rewards = {{ItemID::gold, 5}, {ItemID::diamond, 1}}};
    ASSERT_NO_FATAL_FAILURE(OpenResult());
    // Nothing is skipped here, so the box has to be opened by itself, within ten seconds.
    for (int i = 0; i < 100 && !PanelEggOpener::IsShowing(); ++i) Pass(0.1);
    ASSERT_TRUE(PanelEggOpener::IsShowing());
    Pass(4);
    EXPECT_FALSE(PanelEggOpener::IsShowing());
    // Gold and diamond are each shown in a popup of their own.
    CloseReward();
    CloseReward();
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty());
    EXPECT_EQ(Part("content").ChildCount(), 3u) << "they lie where the box was";
}

TEST_F(EndlessResultTest, TheMenuGoesOnWhereThePlayerWantsTo) {
    for (const char* way : {"home", "back key"}) {
        ASSERT_NO_FATAL_FAILURE(OpenResult());
        Hurry();
        // way is a plain pointer, so it is compared as a string and not by its address.
        if (way == std::string("back key")) {
            PressBackKeyController::Instance().Press();
            Pass(1);
        } else {
            Tap(Part(way));
        }
        EXPECT_FALSE(Screen()) << way;
        // Leaving must also forget the result, or the next menu would find it again.
        EXPECT_EQ(RunResults::Last(), nullptr);
        EXPECT_TRUE(Menu().IsVisible());
    }
}

TEST_F(EndlessResultTest, AgainFliesAgainUnlessSomethingIsInTheWay) {
    // The tutorial would come between the button and the run.
    Save().needShowEndlessModeTutorial = false;
    Save().storyModeData->SetCurrentMap(20);
    // First without stamina, where the player ends at the battle page with an offer, then with
    // enough to fly.
    for (const int stamina : {0, 10}) {
        Player().staminaInfo.stamina = stamina;
        ASSERT_NO_FATAL_FAILURE(OpenResult());
        Hurry();
        Tap(Part("next"), 4);
        // The run may still be loading or have begun already; both mean that it was started.
        EXPECT_EQ(SceneLoader::Instance().IsLoading() || GamePlayManager::Current(), stamina > 0);
        EXPECT_EQ(Player().staminaInfo.stamina < stamina, stamina > 0) << "it costs what it costs";
        if (stamina > 0) break;
        EXPECT_TRUE(HomePanelController::Instance()->battleController->IsShown());
        EXPECT_FALSE(PopupManager::Instance().PopupsActive().empty()) << "where there is more stamina";
        PressBackKeyController::Instance().Press();
        Pass(1);
    }
}

TEST_F(EndlessResultTest, AChestIsOpenedOnceForOneVideo) {
    result->gamePlayCollectInfo.numberOfAdditionalRewardChest = 1;
    ASSERT_NO_FATAL_FAILURE(OpenResult());
    Hurry();
    Object& chest = *Part("content").FindDescendant("chest");

    // An unfinished video must leave the chest closed but still there, since it is tapped again
    // below.
    ShowVideos(false);
    Tap(chest);
    EXPECT_EQ(chestsOpened, 0) << "it was not watched to its end";
    ShowVideos(true);
    const int gold = Player().gold;
    // Two taps on the chest and one on "next" in the same moment: the running video must block
    // them all. Together with the unfinished one that makes two videos.
    chest.Get<Button>().Tap();
    chest.Get<Button>().Tap();
    Part("next").Get<Button>().Tap();
    Pass(0.1);
    EXPECT_EQ(videos, 2);
    EXPECT_EQ(chestsOpened, 1);
    // Checked after a tenth of a second, before the popups are closed, so the reward doesn't
    // depend on the player seeing it through.
    EXPECT_GE(Player().gold, gold + 200) << "the player has it before it is shown";
    EXPECT_EQ(Save().gamePlayAdditionalRewardData->numberOfRewardReceived, 1);
    Pass(2);
    while (!PopupManager::Instance().PopupsActive().empty()) CloseReward();
    Tap(Part("home"));
    EXPECT_FALSE(Screen()) << "nothing is left to remind of";
    EXPECT_EQ(chestsOpened, 1);
}

TEST_F(EndlessResultTest, WhoHasWatchedGetsTheChestWhateverBecomesOfTheScreen) {
    result->gamePlayCollectInfo.numberOfAdditionalRewardChest = 1;
    ASSERT_NO_FATAL_FAILURE(OpenResult());
    Hurry();
    // An answer that is given by hand later, so the video can still be running while the screen
    // goes away. It has to outlive the request made from it.
    std::optional<Answer<bool>> video(std::in_place);
    // Called for marking a video as loaded; its show function is replaced in the next line.
    ShowVideos(true);
    platform::RewardedAd::Current().show = [&] { return Request<bool>(*video); };
    Tap(*Part("content").FindDescendant("chest"), 6);
    world->NewScene("");
    Pass(0.1);
    EXPECT_EQ(chestsOpened, 0);
    (*video)(true);
    Pass(0.1);
    EXPECT_EQ(chestsOpened, 1);
}

TEST_F(EndlessResultTest, AChestThatHadNoVideoIsOfferedAgainAtTheDoor) {
    result->gamePlayCollectInfo.numberOfAdditionalRewardChest = 1;
    ASSERT_NO_FATAL_FAILURE(OpenResult());
    Hurry();
    // With no video loaded the tap on the chest has no effect, so the chest still counts as left
    // behind when the player goes home.
    platform::RewardedAd::Current().isLoaded = false;
    Tap(*Part("content").FindDescendant("chest"));
    Tap(Part("home"));
    EXPECT_TRUE(Screen());
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
}

TEST_F(EndlessResultTest, WhoLeavesAChestIsRemindedOnceUnlessThatIsUnwanted) {
    for (const bool isMuted : {false, true}) {
        result->gamePlayCollectInfo.numberOfAdditionalRewardChest = 1;
        Save().gamePlayAdditionalRewardData->dontShowNoticeAgainToday = isMuted;
        ASSERT_NO_FATAL_FAILURE(OpenResult());
        Hurry();
        Tap(Part("home"));
        // Muted, "home" leaves at once. Otherwise the screen stays and the reminder comes up.
        EXPECT_EQ(Screen() == nullptr, isMuted);
        if (isMuted) continue;
        const auto& popups = PopupManager::Instance().PopupsActive();
        ASSERT_EQ(popups.size(), 1u);
        // Closing the reminder is the second "no", and the screen goes without asking again.
        Tap(*popups.back()->GetObject().FindDescendant("x"));
        EXPECT_FALSE(Screen()) << "it leaves after all";
    }
    EXPECT_EQ(chestsOpened, 0);
}

TEST_F(EndlessResultTest, AVideoMultipliesTheGoldOfAMapAsOftenAsTheDayAllows) {
    ASSERT_NO_FATAL_FAILURE(OpenResult());
    ShowVideos(true);
    // The panel belongs to the result of a map, so it is created by hand inside this screen.
    Object& panel = Template::Load("ui/menu/results/coin-drop")->Create(&Part("view"));
    auto& gold = panel.Get<CoinDropPanel>();
    const int before = Player().gold;
    gold.Load(100, 20);
    gold.StartRoutine(gold.Show());
    Pass(0.6);
    Object& watch = *panel.FindDescendant("btn watch ads");
    // Two taps, but one video on the day's count.
    watch.Get<Button>().Tap();
    Tap(watch, 0.2);
    // 100 and 20 make 120, and the video adds three times that: 360.
    EXPECT_EQ(Player().gold, before + 360);
    EXPECT_EQ(Save().videoAdData->coinDropRVCount, 1);
    EXPECT_FALSE(panel.FindDescendant("watch ads holder")->IsSwitchedOn());
    // With ten on the count, the day's offer is used up.
    Save().videoAdData->coinDropRVCount = 10;
    EXPECT_FALSE(CoinDropPanel::ShouldShowClaimAds());
}

TEST_F(EndlessResultTest, ChestsComeSomeTimesADayAndNotOneAfterTheOther) {
    GamePlayAdditionalRewardData& chests = *Save().gamePlayAdditionalRewardData;
    const auto& info = GamePlayAdditionalRewardInfo::Instance();
    for (int i = 0; i < info.maxPerDay; ++i) {
        EXPECT_TRUE(chests.HasReward());
        // Passed as a variable, since Open works on the run's own number of chests. The second
        // call with it gets nothing.
        int ofRun = 1;
        EXPECT_GE(chests.Open(ofRun, 0).size(), 2u);
        EXPECT_TRUE(chests.Open(ofRun, 0).empty()) << "it is empty";
        EXPECT_FALSE(chests.HasReward());
        // One second past the delay, so the next round may open again.
        Clock::Pass(info.delayBetweenEachReward + 1);
    }
    // The delay is over here too, so it is the day's limit that holds. A new day lifts it.
    EXPECT_FALSE(chests.HasReward());
    chests.ResetOnNewDay();
    EXPECT_TRUE(chests.HasReward());
}

}  // namespace
}  // namespace game
