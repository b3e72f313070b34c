// What the leagues of a season bring: once, whatever becomes of the answer.

#include "game/player/progress/league/LeagueRewards.h"

#include <limits>

#include "engine/base/Json.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/save/Wallet.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// The service is replaced by one that notes the address and leaves the request open, so each test
// decides what the answer is and when it comes.
class LeagueRewardsTest : public ProfileTest {
  protected:
    LeagueRewardsTest() {
        WebserviceHelper& service = WebserviceHelper::Current();
        service.serviceCheckVersionURL = "https://league.test";
        service.send = [this](const HttpRequest& request) -> Request<HttpReply> {
            asked.push_back(request.url);
            // The new entry is kept in open and also returned as the request, so answering
            // open.back() later reaches whoever asked.
            return open.emplace_back();
        };
    }
    static std::string TeamOf(const char* id) {
        WSLeaderBoardItem player;
        player.playerId = player.name = id;
        return ToJson(player);
    }
    // The frame before the answer lets the request go out, since open.back() needs an entry; the
    // five after it let the answer be worked through. A torn answer still has status 200, so only
    // reading its body can show that half of it is missing.
    void Ask(const WSLeagueRewardResponse& told, bool isTorn = false) {
        LeagueRewards::Current().Ask();
        world.Frame(false);
        const std::string body = R"({"s":200,"data":)" + ToJson(told) + "}";
        open.back()({.outcome = HttpReply::Outcome::Answered,
                     .status = 200,
                     .body = isTorn ? body.substr(0, body.size() / 2) : body});
        for (int i = 0; i < 5; ++i) world.Frame(false);
    }
    size_t Letters() { return Save().mailBoxData->listMails.size(); }

    std::vector<std::string> asked;
    std::vector<Answer<HttpReply>> open;
};

TEST_F(LeagueRewardsTest, AreFiledBeforeTheNextAreAskedFor) {
    WSLeagueRewardResponse told;
    told.version = 4;
    // Far more days than are paid for: the count is cut to 30, and at 5 diamonds a day that makes
    // 150.
    told.numberOfInactiveDay = 100000;
    // Two of the three share the id "a", and a letter is filed once for an id, so two letters come
    // of them.
    told.mails = {{.id = "a", .reward = WSRewardData(ItemID::gold, 5)},
                  {.id = "a", .reward = WSRewardData(ItemID::gold, 6)},
                  {.id = "b", .reward = WSRewardData(ItemID::RemoveAds, 1)}};
    told.dailyMatchResult = WSDailyMatchResult{.rankMe = 2};
    // The team in the middle cannot be read and is dropped. Ranks are counted over those that
    // remain, so "third" ends up with rank 2.
    told.dailyMatchResult->top3Offline = {
        {.team = TeamOf("first")}, {.team = "{nonsense"}, {.team = TeamOf("third")}};
    told.dailyMatchResult->meOffline =
        WSOfflineLeaderboardItem{.team = TeamOf("me"), .currentSeasonLeague = League::Hunters_II};
    told.seasonResult = WSSeasonResult();
    told.seasonResult->rewards = {{ItemID::petEgg1, 3}};

    Ask(told, true);
    EXPECT_EQ(Letters(), 0u) << "half an answer is none";
    EXPECT_EQ(Save().rewardVersion, 0);

    const int diamonds = Player().diamond;
    Ask(told);
    EXPECT_EQ(Save().rewardVersion, 4);
    EXPECT_TRUE(Save().isPayingUser);
    EXPECT_EQ(Letters(), 2u + 1u + 3u) << "two letters, the day's prize, and an egg in each";
    EXPECT_EQ(Player().diamond, diamonds + 30 * 5) << "for a month at most";
    const LeagueNews& news = LeagueRewards::News();
    ASSERT_TRUE(news.day && news.day->me);
    ASSERT_EQ(news.day->top3.size(), 2u);
    EXPECT_EQ(news.day->top3[1].playerId, "third");
    EXPECT_EQ(news.day->top3[1].rank, 2);

    // The same version 4 comes again, and the save already holds it, so neither letters nor
    // diamonds are added. The request names that version too.
    Ask(told);
    EXPECT_EQ(Letters(), 6u) << "once";
    EXPECT_EQ(Player().diamond, diamonds + 30 * 5);
    EXPECT_NE(asked.back().find("version=4"), std::string::npos);

    // News not yet shown has to outlast a restart, so the save is written out, read back and put
    // in place of the old one.
    DataManager::Install(DataManager::Load(Save().GenerateDataJsonString()));
    const LeagueNews& kept = LeagueRewards::News();
    ASSERT_TRUE(kept.day && kept.day->me && kept.season) << "still to be shown";
    EXPECT_EQ(kept.day->me->currentSeasonLeague, League::Hunters_II);
    EXPECT_EQ(kept.inactiveDays, 30);
    DataManager::ResetToDefault();
    EXPECT_TRUE(LeagueRewards::News().IsEmpty()) << "they were another player's";
}

TEST_F(LeagueRewardsTest, EachOfTheFirstTenHasADailyPrizeOfTheirOwn) {
    WSDailyMatchResult result;
    result.me.emplace().currentSeasonLeague = League::Knights_I;
    // The highest int lets rank 1 pass; from then on no prize may be larger than the one before
    // it.
    int last = std::numeric_limits<int>::max();
    for (result.rankMe = 1; result.rankMe <= 10; ++result.rankMe) {
        const auto prize = LeagueRewards::PrizeOf(result);
        ASSERT_EQ(prize.size(), 1u) << result.rankMe;
        EXPECT_LE(prize[0].item->quantity, last) << result.rankMe;
        last = prize[0].item->quantity;
    }
    // Ranks on both sides of 1 to 10, where the prize list is empty.
    for (const int rank : {-1, 0, 11, 999999}) {
        result.rankMe = rank;
        EXPECT_TRUE(LeagueRewards::PrizeOf(result).empty()) << rank;
    }
}

}  // namespace
}  // namespace game
