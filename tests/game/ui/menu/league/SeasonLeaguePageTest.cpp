// The board of a season's league, whatever its service says.

#include "engine/base/Json.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Puts a made-up service behind the season's page and checks which panel each of its answers
// brings up. The service reads told and isDown anew at each request, so a test changes these
// fields and visits again, or lets an open page ask once more. The usual answer is a running
// season with twenty rivals. The last test starts a run from the page and checks that the same
// rivals arrive on the leaderboard in the save.
class SeasonLeaguePageTest : public MenuTest {
  protected:
    SeasonLeaguePageTest() {
        Open();
        WebserviceHelper::Current().serviceCheckVersionURL = "https://league.test";
        WebserviceHelper::Current().send = [this](const HttpRequest& request) -> Request<HttpReply> {
            if (isDown) return HttpReply();
            // The address decides the answer: one with "/game/league" in it gets an empty prize
            // reply, any other gets the board.
            const bool isPrizes = request.url.find("/game/league") != std::string::npos;
            return HttpReply{.outcome = HttpReply::Outcome::Answered,
                             .status = 200,
                             .body = R"({"s":200,"data":)" +
                                     (isPrizes ? ToJson(WSLeagueSeasonPrizeResponse()) : ToJson(told)) + "}"};
        };
        for (int i = 1; i <= 20; ++i) {
            WSLeaderBoardItem player;
            player.playerId = player.name = "rival " + std::to_string(i);
            // The scores rise from 100 to 2000, so the best comes last and the page can't simply
            // keep the order. The rival is packed as JSON text within the item.
            told.leaderboardOffline.push_back({.score = 100 * i, .team = ToJson(player)});
        }
        told.timeLeft = 1000;
        told.serverTime = "2026-06-15T10:00:00";
    }
    void Visit() {
        Menu().StartRoutine(MenuScreen::Visit("waiting/league/season"));
        Pass(2);
    }
    static bool Shows(const char* part) {
        return MenuScreen::Uppermost()->GetObject().FindDescendant(part)->IsActive();
    }

    WSLeagueLeaderboardResponse told;
    bool isDown = false;
};

TEST_F(SeasonLeaguePageTest, ShowsHowTheSeasonStands) {
    constexpr const char* panels[] = {"offline", "update", "board", "pause"};
    const auto expect = [&](const std::string& shown) {
        Visit();
        // Exactly one of the four panels may be active, so each is checked and not just the
        // expected one.
        for (const std::string panel : panels) EXPECT_EQ(Shows(panel.c_str()), panel == shown) << panel;
        EXPECT_FALSE(Shows("loading"));
    };
    isDown = true;
    expect("offline");
    isDown = false;
    expect("board");
    isDown = true;
    expect("board");  // as it was told before
    isDown = false;
    told.hasNewVersion = true;
    expect("update");
    told.hasNewVersion = false;
    told.timeLeft = 0;
    told.nextSeasonTimeLeft = 2;
    // Not through expect, which waits two seconds: by then the pause would be over. The answer is
    // changed while the page is open, so the board can only appear if the page asks again by
    // itself.
    Menu().StartRoutine(MenuScreen::Visit("waiting/league/season"));
    Pass(1);
    EXPECT_TRUE(Shows("pause") && Shows("next"));
    told.timeLeft = 1000;
    Pass(4);
    EXPECT_TRUE(Shows("board")) << "the next one has begun";
    told.timeLeft = 0;
    told.isProcessingSeasonPrize = true;
    expect("pause");
    EXPECT_TRUE(Shows("processing"));
    // There are still 2 in nextSeasonTimeLeft, yet while prizes are worked out the countdown must
    // stay hidden.
    EXPECT_FALSE(Shows("next"));
}

TEST_F(SeasonLeaguePageTest, ARunFliesPastThoseWhoAreOnItsBoard) {
    Visit();
    const int stamina = Player().staminaInfo.stamina;
    const Object& play = *MenuScreen::Uppermost()->GetObject().FindDescendant("play");
    play.Get<Button>().Tap();
    // Tapped twice with no time between. The second tap must do nothing, or 10 stamina would be
    // gone instead of 5.
    play.Get<Button>().Tap();
    Pass(0.2);
    const auto& board = Save().leaderboardDataV2->leaderboards;
    // Twenty rivals and the player. They were sent in rising order, so the best one, rival 20, has
    // to be moved to the front.
    ASSERT_EQ(board.size(), 21u);
    EXPECT_EQ(board[0]->playerId, "rival 20");
    EXPECT_TRUE(board[20]->IsMe());
    EXPECT_EQ(Player().staminaInfo.stamina, stamina - 5) << "paid once";
}

}  // namespace
}  // namespace game
