// A month of leagues on one device, whatever the service does: no best score is lost, and each week's prize
// comes once.

#include "engine/base/Json.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/LeagueResult.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Four weeks of a league are played against a service that answers in one of five ways, chosen by
// this parameter. Each day the page is opened, a score is made, the page is opened again, and the
// save is written and loaded. The test keeps its own record of the best score and of the prizes
// due, and compares the save and the board with it.
enum class Service { Offline, Prompt, Late, Wrong, Silent };

class LeagueMonthTest : public ProfileTest, public testing::WithParamInterface<Service> {
  protected:
    LeagueMonthTest() {
        WebserviceHelper::Current().serviceCheckVersionURL = "https://league.test";
        // Requests end up in Reply whatever they ask for, so no network is needed.
        WebserviceHelper::Current().send = [this](const HttpRequest&) { return Reply(); };
    }

    Request<HttpReply> Reply() {
        // The body is made when the request comes, so a late answer still tells of the day it was
        // asked on.
        HttpReply reply{.outcome = HttpReply::Outcome::Answered, .status = 200, .body = Told()};
        switch (GetParam()) {
            case Service::Offline:
                return HttpReply();
            case Service::Prompt:
                return reply;
            case Service::Late:
                // waiting and answers grow together, so the same index belongs to the same
                // request.
                waiting.emplace_back();
                answers.push_back(reply);
                return waiting.back();
            case Service::Wrong:
                // Even days are answered properly. Of the odd ones, day 3 gets a page that isn't
                // JSON, and day 1 gets JSON whose fields have the wrong types.
                if (day % 2 == 0) return reply;
                reply.body = day % 3 == 0 ? "<html>" : R"({"s":200,"data":{"leagueId":7,"leaderboards":{}}})";
                return reply;
            case Service::Silent:
                return waiting.emplace_back();
        }
        return HttpReply();
    }
    // Its weeks begin on Mondays as well, and it knows nobody else.
    std::string Told() const {
        WSLeagueLeaderboardV2Response told;
        told.leagueId = "week " + std::to_string(day / 7);
        // From seven days on the first day of a week down to one day, 86400 seconds, on the last.
        told.timeLeft = (7 - day % 7) * 24 * 60 * 60;
        return R"({"s":200,"data":)" + ToJson(told) + "}";
    }
    // A service that says nothing has failed in the end.
    void LetAnswersArrive() {
        // Goes by answers, as a silent service leaves requests waiting that have none. Those are
        // dropped with the clear.
        for (size_t i = 0; i < answers.size(); ++i) waiting[i](answers[i]);
        waiting.clear();
        answers.clear();
        for (int i = 0; i < 3; ++i) world.Frame(false);
    }
    void OpenPage() {
        CheckAndLoadLeaderboard().Then(nullptr, [](bool) {});
        for (int i = 0; i < 3; ++i) world.Frame(false);
        HearResult();
    }
    void HearResult() {
        const auto best = TakeResultOfLeague();
        if (!best) return;
        // Sets highest back to 0 for the new week. Were the same result told twice, it would be
        // compared with 0 and fail.
        EXPECT_EQ(*best, std::exchange(highest, 0)) << "day " << day;
        ++weeksTold;
        prizes += LeagueInfo::Instance().seasonV2PrizeInfos.Reached(*best)->rewards.size();
    }

    int day = 0, highest = 0, weeksTold = 0;
    size_t prizes = 0;
    std::vector<Answer<HttpReply>> waiting;
    std::vector<HttpReply> answers;
};

TEST_P(LeagueMonthTest, KeepsScoresAndPaysOnce) {
    const LogCapture log;
    // day is a member because the replies depend on it.
    for (; day < 28; ++day) {
        OpenPage();
        LetAnswersArrive();  // those of a late service come when the page is closed already
        OpenPage();
        // Rises from week to week but not from day to day: day 4 brings 1400 and day 5 only 1000,
        // so a lower score must not replace the best.
        const int score = 1000 + 100 * (day % 5) + 1000 * (day / 7);
        highest = std::max(highest, score);
        Save().bestScoreInWeek2 = std::max(Save().bestScoreInWeek2, score);
        OpenPage();
        LetAnswersArrive();
        EXPECT_EQ(Save().bestScoreInWeek2, highest) << "day " << day;
        const auto& board = Save().leaderboardDataV2->leaderboards;
        const auto me = std::ranges::find_if(board, [](const auto& one) { return one->IsMe(); });
        ASSERT_NE(me, board.end());
        EXPECT_EQ((*me)->score, highest);
        // From here on the game knows only what was written to the save, while the test's own
        // record goes on.
        DataManager::Install(DataManager::Load(Save().GenerateDataJsonString()));  // killed each evening
        Clock::Set(Clock::Utc() + TimeSpan::Days(1));
    }
    // The fourth week hasn't ended after 28 days, so three results are told.
    EXPECT_EQ(weeksTold, 3);
    // One mail for each reward; a prize given twice or lost would change the number.
    EXPECT_EQ(Save().mailBoxData->listMails.size(), prizes);
}

INSTANTIATE_TEST_SUITE_P(All, LeagueMonthTest,
                         testing::Values(Service::Offline, Service::Prompt, Service::Late, Service::Wrong,
                                         Service::Silent));

}  // namespace
}  // namespace game
