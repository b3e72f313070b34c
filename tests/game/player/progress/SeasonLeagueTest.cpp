// The leagues that count trophies, as the service tells of them.

#include "game/player/progress/league/SeasonLeague.h"

#include "engine/base/Json.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class SeasonLeagueTest : public ProfileTest {
  protected:
    SeasonLeagueTest() {
        WebserviceHelper::Current().serviceCheckVersionURL = "https://service.test";
        // The reply is put together at each request from the fields below, so a test can change
        // them between loads. Addresses with "/game/league" get the prizes, others the
        // leaderboard; when down, the default reply stands for no answer.
        WebserviceHelper::Current().send = [this](const HttpRequest& request) -> Request<HttpReply> {
            if (isDown) return HttpReply();
            const bool isPrizes = request.url.find("/game/league") != std::string::npos;
            return HttpReply{
                .outcome = HttpReply::Outcome::Answered,
                .status = 200,
                .body = R"({"s":200,"data":)" + (isPrizes ? ToJson(prizes) : ToJson(told)) + "}"};
        };
    }
    void Tell(const std::string& id, int score, const char* updatedAt, int trophies = 1000) {
        WSLeaderBoardItem player;
        player.playerId = id;
        // The player travels as JSON text inside the entry, not as an object, which is why a
        // broken one can be told too.
        told.leaderboardOffline.push_back({score, ToJson(player), updatedAt, trophies});
    }
    // False means that the service failed or that no answer came within three frames.
    bool Load() {
        bool hasAnswered = false;
        Season().Load().Then(nullptr, [&](bool answered) { hasAnswered = answered; });
        for (int i = 0; i < 3; ++i) world.Frame(false);
        return hasAnswered;
    }
    // Writes the board as one string in its order, such as "1best 2me ", so that ranks and places
    // are compared together.
    std::string Ids() {
        std::string ids;
        for (const WSLeaderBoardItem& player : Season().Told()->leaderboard)
            ids += std::to_string(player.rank) + (player.IsMe() ? "me " : player.playerId + " ");
        return ids;
    }
    static SeasonLeague& Season() { return SeasonLeague::Current(); }

    WSLeagueLeaderboardResponse told;
    WSLeagueSeasonPrizeResponse prizes;
    bool isDown = false;
};

TEST_F(SeasonLeagueTest, EqualScoresGoToWhoHadThemFirst) {
    // Told in the wrong order on purpose of the check: 10:00 must come before 11:00 at equal
    // scores.
    Tell("late", 900, "2026-06-15T11:00:00");
    Tell("early", 900, "2026-06-15T10:00:00");
    Tell("best", 2000, "2026-06-15T12:00:00");
    // Its 5000 would lead the board, but an entry whose player can't be read is left out.
    told.leaderboardOffline.push_back({.score = 5000, .team = "{nonsense"});
    told.trophy = 1650;
    Save().bestScoreInWeek2 = 700;
    ASSERT_TRUE(Load());
    // The service didn't tell of the player, whose row is added from the save's 700 and the told
    // trophies.
    EXPECT_EQ(Ids(), "1best 2early 3late 4me ");
    EXPECT_EQ(Season().Rank(), 4);
    EXPECT_EQ(Save().bestScoreInWeek2, 700) << "the week's own league goes on";
    EXPECT_EQ(Season().Told()->leaderboard.back().trophies, 1650);
    EXPECT_EQ(Season().Own(), League::Knights_I);

    // Now the service has a row for the player. It replaces the one from the save, and its 950
    // raises the saved 700.
    Tell(Player().UserId(), 950, "2026-06-15T12:00:00");
    Load();
    EXPECT_EQ(Ids(), "1best 2me 3early 4late ");
    EXPECT_EQ(Save().bestScoreInWeek2, 950);
}

TEST_F(SeasonLeagueTest, WhatWasToldStaysWhenTheServiceFails) {
    EXPECT_EQ(Season().Told(), nullptr);
    told.timeLeft = 3600;
    told.nextSeasonTimeLeft = 7200;
    told.serverTime = "2026-06-15T22:00:00";
    ASSERT_TRUE(Load());
    const DateTime now = DateTimeHelper::GetTimeNow();
    const DateTime end = Season().seasonEnds;
    EXPECT_EQ(end, now + TimeSpan::Seconds(3600));
    EXPECT_EQ(Season().nextSeasonBegins, now + TimeSpan::Seconds(7200));
    // The service's clock says 22:00, so its midnight is two hours away, whatever the time here.
    EXPECT_EQ(Season().nextPrize, now + TimeSpan::Hours(2)) << "at midnight, there";

    isDown = true;
    EXPECT_FALSE(Load());
    EXPECT_EQ(Season().seasonEnds, end);
    EXPECT_TRUE(Season().Told());

    DataManager::ResetToDefault();
    // With the service down, anything still told could only be left from the player before.
    isDown = true;
    Load();
    EXPECT_FALSE(Season().Told()) << "it was told to another player";
}

TEST_F(SeasonLeagueTest, ASeasonBringsItsOwnPrizesAndName) {
    prizes.names = {{"en-US", "Summer"}, {"vi", "Mùa hè"}};
    prizes.prizeBoard = {{.id = League::Knights_I, .rewards = {{ItemID::gold, 7}}, .minTrophy = 1605}};
    // Waits for the end, not for success: the callback must come even when the service is down, so
    // its argument is ignored.
    const auto load = [this] {
        bool isOver = false;
        Season().LoadPrizes().Then(nullptr, [&](bool) { isOver = true; });
        for (int i = 0; i < 100 && !isOver; ++i) world.Frame(false);
        EXPECT_TRUE(isOver);
    };
    const std::string usual = Season().SeasonName();
    isDown = true;
    load();
    EXPECT_EQ(Season().SeasonName(), usual);
    isDown = false;
    load();
    EXPECT_EQ(Season().SeasonName(), "Summer");
    // 1604 is one trophy short of the told limit of 1605, so the league below is reached.
    EXPECT_EQ(Season().Reached(1604)->id, League::Hunters_III);
    EXPECT_EQ(Season().Reached(1605)->rewards.at(0).item->quantity, 7);
    // Only one league was told; the others keep their usual limits and prizes.
    EXPECT_EQ(Season().Reached(1700)->id, League::Knights_II) << "what it doesn't tell stays";
}

}  // namespace
}  // namespace game
