// The page of the league, and what follows from a better run.

#include <map>

#include "engine/base/Texts.h"
#include "engine/ui/ScrollView.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/run/StartRun.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/Session.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/league/LeaderboardRowController.h"
#include "game/ui/widgets/ScrollRectDragToRefreshController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Plays the endless league page as a player meets it: opens it from home, lets time pass, and
// compares the banners on screen with the leaderboard in the save. Where a climb is wanted, the
// board is loaded first and bestScoreInWeek2 raised afterwards, so that the page has news to tell
// when it opens. Pass moves the time on, which lets a test choose the moment at which it looks,
// taps or leaves. The last two tests don't open the page but start the LeagueUp and RankUp popups
// through Go.
class LeaguePageTest : public MenuTest {
  protected:
    // Only the save is prepared here. The menu opens later, in OpenPage or in the test itself, so
    // a test can still set scores and flags before it.
    LeaguePageTest() {
        Save().needShowEndlessModeTutorial = false;
        Player().level = 20;
        Save().storyModeData->SetCurrentMap(12);
    }
    void OpenPage(double seconds = 5) {
        // The menu is opened just once, so a test can visit the page again and again within the
        // same menu.
        if (!MainMenuScreenController::Instance()) Open();
        auto& home = *HomePanelController::Instance();
        home.StartRoutine(home.Battle(BattleController::Tab::Arcade));
        Pass(seconds);
    }
    void ClosePage() {
        PressBackKeyController::Instance().Press();
        // Time has to pass after each press, so that what the first one sets off can run before
        // the second, and the closing is done before the next OpenPage.
        Pass(0.5);
        PressBackKeyController::Instance().Press();
        Pass(1);
    }
    // The popup opened last, or null when none is open; the tests use the null to check that
    // nothing popped up.
    static Object* Popup() {
        const auto& open = PopupManager::Instance().PopupsActive();
        return open.empty() ? nullptr : &open.back()->GetObject();
    }
    // Each banner below the three best once, in the order of the board, and none left behind.
    void ExpectBoardToBeRight() {
        const auto& board = Save().leaderboardDataV2->leaderboards;
        const Object& rows = *Element("endless").FindDescendant("board")->FindDescendant("rows");
        std::map<float, std::string> names;  // from the top
        // A higher banner has a greater y, so the negated y as key sorts the map from the top
        // down: offsets -10 and -120 become 10 and 120. Two banners at one height would share a
        // key and make the map smaller than the number of rows.
        for (size_t i = 0; i < rows.ChildCount(); ++i)
            names[-rows.Child(i).Get<Box>().Offset().y] = Text(rows.Child(i), "name");
        ASSERT_EQ(names.size(), rows.ChildCount()) << "two at one place";
        // The sizes have to agree before the loop below, which walks the board by the number of
        // names and would otherwise run past its end. A failed ASSERT leaves this helper only; the
        // test that called it goes on.
        ASSERT_EQ(names.size(), board.size() - 3);
        size_t place = 3;
        for (const auto& [top, name] : names)
            EXPECT_EQ(name, LeaderboardRowController::NameOf(*board[place++])) << place;
        EXPECT_EQ(Text(*Element("endless").FindDescendant("first"), "name"),
                  LeaderboardRowController::NameOf(*board[0]));
    }
    size_t Letters() { return Save().mailBoxData->listMails.size(); }
};

TEST_F(LeaguePageTest, ThePlayerClimbsWhateverTheirScoreWas) {
    for (const auto& [before, after] :
         {std::pair(0, 0), {0, 150}, {1700, 1800}, {1700, 4180}, {900, 2'000'000}}) {
        Save().leaderboardDataV2 = {};
        Save().bestScoreInWeek2 = before;
        // Loaded while the old score still holds, so that the player is placed by it. The score
        // set on the next line is then new to the page.
        CheckAndLoadLeaderboard().Then(nullptr, [](bool) {});
        Save().bestScoreInWeek2 = after;
        // The first visit gets eight seconds, so that the climb can end. The second visit has the
        // same score and must show the same order.
        OpenPage(8);
        ExpectBoardToBeRight();
        ClosePage();
        OpenPage();
        ExpectBoardToBeRight();
        ClosePage();
    }
}

TEST_F(LeaguePageTest, LeavingInTheMiddleOfAClimbLeavesNothingBehind) {
    Save().bestScoreInWeek2 = 1700;
    CheckAndLoadLeaderboard().Then(nullptr, [](bool) {});
    // Each visit adds 500 points and is left at a later moment, so a climb is broken off at
    // another stage each time. The score ends at 1700 + 6 * 500 = 4700.
    for (const double seconds : {0.3, 1.0, 1.4, 1.9, 2.6, 3.2}) {
        Save().bestScoreInWeek2 += 500;
        OpenPage(seconds);
        ClosePage();
    }
    OpenPage();
    // A banner left over from a climb that was broken off would make the rows more than the board
    // has below its three best.
    ExpectBoardToBeRight();
}

TEST_F(LeaguePageTest, TheEndOfAWeekIsToldOnceAndItsPrizeSentOnce) {
    CheckAndLoadLeaderboard().Then(nullptr, [](bool) {});
    // The state of a save whose week ended with a prize still to be given.
    Save().leaderboardDataV2->hasReward = true;
    Save().leaderboardDataV2->scoreOfLastLeague = 300'000;
    const size_t before = Letters();
    OpenPage();
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Text(*Popup(), "score"), "300,000");
    // The letters must be there while the popup is still open, not just after "submit" is tapped.
    EXPECT_EQ(Letters(), before + 3) << "diamonds, gold and an egg";
    // Reads back the save as it would be written at this very moment. If the flag were cleared
    // only by the tap below, a game killed here would pay the prize again at the next start.
    const auto killedNow = DataManager::Load(Save().GenerateDataJsonString());
    EXPECT_FALSE(killedNow->leaderboardDataV2->hasReward);
    Tap(*Popup()->FindDescendant("submit"));
    EXPECT_FALSE(Popup());
    ClosePage();
    OpenPage();
    EXPECT_FALSE(Popup());
    EXPECT_EQ(Letters(), before + 3);
}

TEST_F(LeaguePageTest, AWeekThatEndsWhileThePageIsOpenBeginsAnother) {
    CheckAndLoadLeaderboard().Then(nullptr, [](bool) {});
    Save().bestScoreInWeek2 = 700;
    OpenPage(8);
    const Object& rows = *Element("endless").FindDescendant("board")->FindDescendant("rows");
    const auto tellsClimb = [&rows] {
        // The last row is looked up anew at each call, because the banners may be others once the
        // week has changed; only the container is held by reference.
        const Object* places = rows.Child(rows.ChildCount() - 1).FindDescendant("places");
        return places->IsActive();
    };
    EXPECT_TRUE(tellsClimb());
    // Two seconds are left. After Pass(1) the week still runs and no popup may show; Pass(8) then
    // goes well beyond its end.
    DateTimeHelper::Instance().Simulate(Save().leaderboardDataV2->leagueEndDate - TimeSpan::Seconds(2));
    Pass(1);
    EXPECT_FALSE(Popup());
    Pass(8);
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Text(*Popup(), "score"), "700");
    // The 700 points went into the week that ended, so the new one has to begin at zero, and its
    // board has no climb to tell of.
    EXPECT_EQ(Save().bestScoreInWeek2, 0);
    Tap(*Popup()->FindDescendant("submit"), 3);
    ExpectBoardToBeRight();
    EXPECT_FALSE(tellsClimb()) << "that was in another week";
}

TEST_F(LeaguePageTest, PullingTheBoardLoadsItAgainWheneverItIsPulled) {
    for (const double seconds : {0.3, 1.2, 2.0, 5.0}) {  // also while the others arrive
        OpenPage(seconds);
        Object& view = *Element("endless").FindDescendant("view");
        // Calls the scroll view's callback directly instead of dragging, so that the pull falls
        // exactly at the chosen moment.
        view.Get<ScrollView>().pulledPastEnd({0, -300});
        Pass(5);
        EXPECT_FALSE(view.Get<ScrollRectDragToRefreshController>().IsRefreshing()) << seconds;
        ClosePage();
    }
}

TEST_F(LeaguePageTest, ALateServiceChangesTheBoardThatIsSeen) {
    Answer<WSReply<WSLeagueLeaderboardV2Response>> late;
    // The request stays open until late is called, which holds the page in its loading state. It
    // must be replaced before OpenPage, as the page asks while it opens.
    WebserviceHelper::Current().loadLeagueLeaderboardV2 = [&](int) { return Request(late); };
    OpenPage();
    EXPECT_TRUE(Element("endless").FindDescendant("loading")->IsActive()) << "nobody is known yet";
    EXPECT_FALSE(Element("endless").FindDescendant("time")->IsActive()) << "nor when the week ends";
    // Even an empty reply has to end the loading and leave a board that matches its banners.
    late({});
    Pass(3);
    EXPECT_FALSE(Element("endless").FindDescendant("loading")->IsActive());
    ExpectBoardToBeRight();
}

TEST_F(LeaguePageTest, ATapIntroducesWhoeverIsOnTheBoard) {
    OpenPage();
    const auto& board = Save().leaderboardDataV2->leaderboards;
    const Object& page = *Element("endless").FindDescendant("board");
    Tap(*page.FindDescendant("first")->FindDescendant("ship"));
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Text(*Popup(), "title-text"), board[0]->NameShown());
    // The popup must be gone before the next tap, or Popup() would find the old one and the check
    // after it would prove nothing.
    PressBackKeyController::Instance().Press();
    Pass(1);
    Tap(page.FindDescendant("rows")->Child(0));
    ASSERT_TRUE(Popup());
    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_FALSE(Popup());
}

// ---- after a run

TEST_F(LeaguePageTest, AHigherLeagueIsCelebratedOnce) {
    Open();
    const auto show = [this] {
        Menu().StartRoutine(Go("LeagueUp"));
        Pass(0.5);
    };
    // The save still knows the player as one of the Trainers, while 26,000 points reach Knights.
    // The popup names the old league first and the new one some seconds later.
    Save().leaderboardDataV2->currentLeagueRank = LeagueV2::Trainers;
    Save().bestScoreInWeek2 = 26'000;
    show();
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Text(*Popup(), "name"), Texts::Of("League/Trainers"));
    Pass(5);
    EXPECT_EQ(Text(*Popup(), "name"), Texts::Of("League/Knights")) << "one after the other";
    Tap(*Popup()->FindDescendant("next"));
    EXPECT_FALSE(Popup());
    show();
    EXPECT_FALSE(Popup()) << "they know";

    Save().bestScoreInWeek2 = 2'000'000;
    show();
    // Just a tenth of a second passes after the tap, so Legends has to be there because of the tap
    // and not because the way was run through.
    Tap(*Popup()->FindDescendant("air"), 0.1);
    EXPECT_EQ(Text(*Popup(), "name"), Texts::Of("League/Legends")) << "a tap skips the way";
    Pass(1);
    EXPECT_TRUE(Popup()) << "but not the moment";
    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_FALSE(Popup());
}

TEST_F(LeaguePageTest, WhoWasPassedIsSeenBelowThePlayer) {
    Open();
    for (const size_t count : {4u, 3u, 1u}) {
        WSRankChanged change{.rankMe = 7};
        change.me.playerId = Player().UserId();
        for (size_t i = 0; i < count; ++i)
            change.fourBelow.emplace_back().name = "rival " + std::to_string(i);
        // Each round gets a new result of its own, so that the next RankUp has a change to show.
        Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
        Session::Current().dataSubmitScore->leagueRankChanged = change;
        Menu().StartRoutine(Go("RankUp"));
        Pass(0.2);
        // The climb starts below the rivals, counting three of them at most: with 4 or 3 the
        // player first stands at 7 + 3 = 10, with 1 at 7 + 1 = 8.
        EXPECT_EQ(Text(*Popup()->FindDescendant("mine"), "rank"),
                  std::to_string(7 + std::min<size_t>(count, 3)))
            << "nobody is passed yet";
        // With 4 and 1 the climb runs to its end, with 3 a tap on the air cuts it short. Both ways
        // must lead to the same picture.
        if (count != 3) Pass(5);
        if (count == 3) Tap(*Popup()->FindDescendant("air"));
        ASSERT_TRUE(Popup());
        const Object& rows = *Popup()->FindDescendant("rows");
        EXPECT_EQ(Text(*rows.FindDescendant("mine"), "rank"), "7");
        // All four slots are looked at, as those beyond count must be hidden. With 3 rivals they
        // read 8, 9 and 10, and "below-4" is inactive.
        for (size_t i = 0; i < 4; ++i) {
            const Object& row = *rows.FindDescendant("below-" + std::to_string(i + 1));
            EXPECT_EQ(row.IsActive(), i < count);
            if (i >= count) continue;
            EXPECT_EQ(Text(row, "rank"), std::to_string(8 + i));
            EXPECT_LT(row.Get<Box>().Offset().y, rows.FindDescendant("mine")->Get<Box>().Offset().y);
        }
        Tap(*Popup()->FindDescendant("next"));
        EXPECT_FALSE(Popup());
    }
}

}  // namespace
}  // namespace game
