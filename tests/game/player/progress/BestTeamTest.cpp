// How the league hears of the player's best run.

#include "game/player/progress/league/BestTeam.h"

#include "engine/base/Json.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class BestTeamTest : public ProfileTest {
  protected:
    // Grows together with the list of open answers, so the same index means the same request in
    // both.
    std::vector<WSLeaderBoardItem> sent;
    std::vector<Answer<HttpReply>> open;

    BestTeamTest() {
        WebserviceHelper& service = WebserviceHelper::Current();
        service.serviceCheckVersionURL = "https://league.test";
        // Leaves each request open instead of answering it, so that a test can choose when and in
        // which order answers come.
        service.send = [this](const HttpRequest& request) -> Request<HttpReply> {
            sent.push_back(FromJson<WSLeaderBoardItem>(request.form.at("team")));
            return open.emplace_back();
        };
        // A league that still runs: with its end reached, PostBestTeam would send nothing.
        Save().leaderboardDataV2->leagueEndDate = DateTimeHelper::GetTimeNow() + TimeSpan::Days(1);
    }
    void Answer(size_t request, const char* body) {
        open.at(request)({.outcome = HttpReply::Outcome::Answered, .status = 200, .body = body});
        // The answer takes effect only with a frame, so one passes before the test looks.
        world.Frame(false);
    }
    void Fly(int score) {
        // Kept first, since posting sends what is kept and not the score just flown.
        KeepBestTeam(score);
        PostBestTeam();
        world.Frame(false);
    }
    // 0 means that no run waits to be told.
    int Waiting() { return Save().cachedBestTeam ? Save().cachedBestTeam->score : 0; }
};

TEST_F(BestTeamTest, WaitsUntilTheLeagueKnowsIt) {
    Player().AddPurchaseIap("starter");
    Fly(500);
    Answer(0, R"({"s":500})");
    EXPECT_EQ(Waiting(), 500) << "it was refused";
    // Marks the second run: both score 500, so only the level can show which of them was sent
    // again.
    Player().level = 9;
    Fly(500);
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_NE(sent[1].level, 9) << "the first of two that are as good stays";
    EXPECT_EQ(sent[1].score, 500);
    // The purchase made at the start travels with the team.
    ASSERT_EQ(sent[1].listIAP.size(), 1u);
    Answer(1, R"({"s":200})");
    EXPECT_EQ(Waiting(), 0);
    PostBestTeam();
    EXPECT_EQ(sent.size(), 2u) << "there is nothing to tell";
}

TEST_F(BestTeamTest, ALateAnswerForgetsNoBetterRun) {
    Fly(500);
    Fly(700);
    // Both requests are open, and the first is answered when 700 already waits. Its success may
    // clear only the 500 it was sent for.
    Answer(0, R"({"s":200})");
    EXPECT_EQ(Waiting(), 700);
    Answer(1, R"({"s":200})");
    EXPECT_EQ(Waiting(), 0);
}

TEST_F(BestTeamTest, NoLeagueIsToldAfterItsEnd) {
    // An end equal to the present moment already counts as over. The run is still kept, only not
    // sent.
    Save().leaderboardDataV2->leagueEndDate = DateTimeHelper::GetTimeNow();
    Fly(500);
    EXPECT_TRUE(sent.empty());
    EXPECT_EQ(Waiting(), 500);
}

}  // namespace
}  // namespace game
