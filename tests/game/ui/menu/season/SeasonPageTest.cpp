// The page of the season, played with taps.

#include "engine/ui/RowList.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonRewards.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// The menu is open for a regular player and no popup is left. Tests go to a tab, change the season
// or the missions in the save directly, and look at the page after a tap, an event or a move of
// the clock. Page and Part search anew at each call.
class SeasonPageTest : public MenuTest {
  protected:
    SeasonPageTest() {
        MakeRegularPlayer();
        Open();
        PopupManager::Instance().UnActiveAllPopups();
    }
    void GoTo(const char* tab) {
        Menu().GoTo("Season", {.tab = tab});
        Pass(1.5);
    }
    SeasonPassData& Season() { return Player().seasonPassData; }
    Object& Page() { return Menu().Page("Season")->GetObject(); }
    Object& Part(const char* name) { return *Page().FindDescendant(name); }
    static size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }
    // The first mission on the post, below its sign.
    Object& Board(size_t place = 1) { return *Part("boards").FindBelow<RowList>()->RowOf(place); }
};

TEST_F(SeasonPageTest, TheGoldenButtonTakesAllThatIsReadyOnce) {
    GoTo("rewards");
    Season().rewards[11].freeReward = {.reward = ItemID::gold, .quantity = 70};
    Season().rewards[12].freeReward = {.reward = ItemID::gold, .quantity = 30};
    const int gold = Player().gold;
    // No time passes after this tap, so the next comes before the page can change. Together they
    // must bring 70 + 30 gold once, in one popup.
    Tap(*Part("road").Parent()->FindChild("go"), 0);
    Tap(*Part("road").Parent()->FindChild("go"));  // in the same frame
    EXPECT_EQ(Player().gold, gold + 100);
    EXPECT_EQ(Popups(), 1u);
    EXPECT_TRUE(ReadySeasonRewards().empty());
    PopupManager::Instance().UnActiveAllPopups();
    Tap(*Part("road").Parent()->FindChild("go"));
    EXPECT_TRUE(Part("post").IsActive()) << "it leads to where points come from";
}

TEST_F(SeasonPageTest, AMissionPaysAndItsBoardMakesRoomForTheNext) {
    GoTo("missions");
    // The result isn't checked for the end of the list, so the regular player must have a daily
    // mission that is done but not yet paid out.
    const auto mission = *std::ranges::find_if(Save().missionData->dailyMissions,
                                               [](const auto& one) { return one->IsCompleted(); });
    const int points = Season().currentPoint, exp = Player().exp, level = Player().level;
    Object& take = *Board().FindDescendant("take");
    ASSERT_TRUE(take.IsActive()) << "what is done comes first";
    Tap(take, 0);
    Tap(take, 0);
    EXPECT_TRUE(mission->isClaimedReward);
    EXPECT_EQ(Season().currentPoint, points + 15);
    // Experience may start from a lower number after a new level, so either of the two is proof
    // that it was paid.
    EXPECT_TRUE(Player().exp > exp || Player().level > level);
    // This leaves time for whatever the two taps started; points that were paid late a second time
    // would show now.
    Pass(3);
    EXPECT_EQ(Season().currentPoint, points + 15) << "once";
    EXPECT_EQ(Text(Part("bar"), "points"), "75/100");

    const RowList& post = *Part("boards").FindBelow<RowList>();
    bool isInSight = false;
    // Rows out of view are null. A row counts when the next one is there too, so the lowest in
    // view, which may still be partly hidden, is left out.
    for (size_t i = 0; i + 1 < post.Count(); ++i)
        if (const Object* board = post.RowOf(i); board && post.RowOf(i + 1))
            isInSight |= board->FindDescendant("take")->IsActive();
    EXPECT_TRUE(isInSight) << "the next that is done has come out from behind the ground";
}

TEST_F(SeasonPageTest, MidnightBringsOtherMissionsWhileThePageIsOpen) {
    GoTo("missions");
    for (const auto& mission : Save().missionData->dailyMissions) mission->isClaimedReward = true;
    // The missions were changed behind the back of the page, and this event makes it draw them
    // again.
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    Pass(0.2);
    EXPECT_FALSE(Board().FindDescendant("go")->IsActive()) << "there is nothing left to do today";
    // This copies the list of pointers, so the comparison after midnight tells whether the
    // missions were replaced by other objects.
    const auto before = Save().missionData->dailyMissions;
    Clock::Set(DateTime(2026, 6, 16, 4));
    Pass(2);
    EXPECT_NE(Save().missionData->dailyMissions, before);
    EXPECT_TRUE(Board().FindDescendant("bar")->IsActive());
}

TEST_F(SeasonPageTest, AnotherSeasonHasItsOwnRoad) {
    GoTo("rewards");
    Clock::Set(DateTime(2026, 7, 1, 5));
    Pass(2);
    EXPECT_EQ(Season().id, 4);
    EXPECT_EQ(Text(Part("title"), "season"), "Season 4");
    EXPECT_EQ(Season().currentStep, 1) << "everybody begins with the first lantern";
    // The first step is reached without any points, so its reward is ready at once.
    EXPECT_EQ(ReadySeasonRewards().size(), 1u);
}

TEST_F(SeasonPageTest, WhoHasntComeSoFarIsToldHowFarItIs) {
    // This has to be set before the page is opened. A closed season must not call for attention
    // either, hence no notices.
    Save().storyModeData->currentMap = 2;
    GoTo("rewards");
    EXPECT_TRUE(Part("closed").IsActive());
    EXPECT_FALSE(Part("open").IsActive());
    EXPECT_EQ(Menu().Page("Season")->CountNotices().Count(), 0);
}

TEST_F(SeasonPageTest, ATicketAndTheGoldenButtonSayWhatTheyAreFor) {
    GoTo("rewards");
    EXPECT_EQ(Text(Part("premium"), "price"), "Buy") << "the shop has told no price";
    // With all free rewards taken, the one placed below is the only free one left to show on the
    // button. The loop expects a free reward at every level.
    for (SeasonPassReward& level : Season().rewards) level.freeReward->claim = true;
    Season().rewards[0].freeReward = {.reward = ItemID::GoldPerk, .quantity = 1};
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    Pass(0.2);
    const Object& first = *Part("road").Parent()->FindChild("go")->FindDescendant("1");
    EXPECT_TRUE(first.IsActive());
    // The number is left empty for a single thing, where a 1 would say nothing.
    EXPECT_EQ(first.FindBelow<Label>()->Text(), "") << "it is no single coin";
}

TEST_F(SeasonPageTest, MorePointsCostWhatTheySay) {
    GoTo("rewards");
    Player().SetDiamond(100);
    Tap(*Part("bar").FindChild("more"));
    // The popup stays open after a purchase, so this reference is good for the second tap as well.
    const Object& popup = PopupManager::Instance().PopupsActive().back()->GetObject();
    Tap(*popup.FindDescendant("buy"));
    EXPECT_EQ(Season().currentStep, 14);
    EXPECT_EQ(Player().diamond, 0);
    // The first purchase took all 100 diamonds. The second finds none, so the step stays at 14 and
    // the diamonds don't fall below zero.
    Tap(*popup.FindDescendant("buy"));
    EXPECT_EQ(Season().currentStep, 14);
}

}  // namespace
}  // namespace game
