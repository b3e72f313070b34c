/*
 * Sends the game's web requests to a local server and checks what they carry, how the envelope of
 * a reply becomes a record or an error, and when the player is told by a popup. The fixture points
 * the service's addresses at that server and passes frames until a request is answered. Some tests
 * put a function of their own in place of service.send, which takes the network out and lets them
 * lose, forbid or make up replies. The last one feeds thousands of damaged replies through four
 * requests and expects the save to stay as it was.
 */
#include <map>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/WebserviceTransport.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/player/progress/shop/FrameData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Device.h"
#include "tests/engine/net/Server.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

struct Purse : WSBaseDataResponse {
    // Differs from the 7 in the replies, so a test can tell a field that was read from one left at
    // its default.
    int gold = 5;
    std::vector<StackableItemData> items;
    MORE_FIELDS(Purse, WSBaseDataResponse, gold, items)
};

class WebserviceTest : public ProfileTest {
  protected:
    Server server;
    WebserviceHelper& service = WebserviceHelper::Current();
    PopupManager& popups = PopupManager::Instance();

    // The version check and the other requests have separate addresses; both lead to the local
    // server here.
    WebserviceTest() { service.serviceCheckVersionURL = service.serviceBaseURL = server.Url("/api"); }

    template <class T>
    T Heard(const Request<T>& request) {
        // Frames move a request on, and 30 are the limit. A request answered already takes none,
        // which tests with their own send rely on.
        for (int i = 0; i < 30 && !request.IsAnswered(); ++i) world.Frame();
        EXPECT_TRUE(request.IsAnswered());
        return request.TakeAnswer();
    }
    // The reply has to be set before the request goes out. Asked quietly, so that errors come back
    // without a popup.
    WSReply<Purse> Get(const std::string& reply) {
        server.Say(reply);
        return Heard(GetWS<Purse>(server.Url("/purse"), WSAsking::Quietly()));
    }
    bool WasAsked(std::string_view part) const { return server.asked.find(part) != std::string::npos; }
    // Goes to the newest popup, so at least one must be open.
    void Tap(const char* button) {
        popups.PopupsActive().back()->GetObject().FindDescendant(button)->Get<Button>().Tap();
    }
};

TEST_F(WebserviceTest, SaysWhoAsks) {
    service.accessToken = "t0ken";
    service.server = "eu7";
    Get("{}");
    EXPECT_TRUE(server.asked.starts_with("GET /purse?t=6"));
    for (const char* header : {"accessToken: t0ken\r\n", "server: eu7\r\n", "hl: en\r\n"})
        EXPECT_TRUE(WasAsked(header)) << header;
    EXPECT_FALSE(WasAsked("qv:"));
    // An empty token given here wins over the service's own, and the header is still sent, with
    // nothing in it.
    Heard(GetWS<Purse>(server.Url("/purse?a=1"), {.handleDefaultError = false, .accessToken = ""}));
    // The address has a query already, so the time is joined with "&" and not with a second "?".
    EXPECT_TRUE(WasAsked("/purse?a=1&t="));
    EXPECT_TRUE(WasAsked("accessToken:\r\n"));

    service.accessToken.clear();
    Heard(PostWS<Purse>(server.Url("/purse"), {{"name", "é&"}}, WSAsking::Quietly()));
    EXPECT_TRUE(server.asked.starts_with("POST /purse HTTP"));
    // A form carries the token as a field instead of a header, even when it is empty. "é" is two
    // bytes in UTF-8, and "&" must be escaped or it would begin another field.
    EXPECT_TRUE(server.asked.ends_with("\r\n\r\naccessToken=&name=%C3%A9%26"));
    EXPECT_FALSE(WasAsked("accessToken:"));
}

TEST_F(WebserviceTest, RepliesMeanWhatTheirEnvelopeSays) {
    struct Case {
        const char* reply;
        // Stands apart from the code: a reply may succeed and still carry an error code, as the
        // one with 5 does.
        bool isSuccess;
        int code;  // 0: no error
        int gold;
    };
    // Success hangs on "s" being 200, as a number or as text. Whatever cannot be read gives 9002
    // and leaves the whole record at its defaults: gold stays 5 even where a good 7 stands before
    // the broken items. 99999999999 does not fit an int.
    const Case cases[] = {
        {R"({"s":200,"data":{"gold":7,"unknown":[1]}})", true, 0, 7},
        {R"({"s":"200","data":null})", true, 0, 5},
        {R"({"s":200,"code":5,"data":{"gold":7}})", true, 5, 7},
        {R"({"s":500})", false, 0, 5},
        {R"({"s":500,"code":"8001"})", false, 8001, 5},
        {R"({"data":{"gold":7}})", false, 9002, 5},
        {"<html>Welcome to the airport</html>", false, 9002, 5},
        {"", false, 9002, 5},
        {R"({"s":200,"data":{"gold":7,"items":[{"quantity":"many"}]}})", false, 9002, 5},
        {R"({"s":200,"data":{"gold":99999999999}})", false, 9002, 5},
    };
    for (const Case& one : cases) {
        const auto reply = Get(one.reply);
        EXPECT_EQ(bool(reply), one.isSuccess) << one.reply;
        EXPECT_EQ(reply.error ? reply.error->code : 0, one.code) << one.reply;
        EXPECT_EQ(reply->gold, one.gold) << one.reply;
    }
    EXPECT_TRUE(popups.PopupsActive().empty());
    // A null counts as a missing field and leaves the default 1, where the text "many" above
    // spoiled the whole reply.
    EXPECT_EQ(Get(R"({"s":200,"data":{"items":[{"quantity":null}]}})")->items.at(0).quantity, 1);
    const auto posted = Heard(PostWS<Purse>(server.Url(), {}, WSAsking::Quietly()));
    EXPECT_FALSE(posted) << "no old table was posted for";
}

TEST_F(WebserviceTest, ABanSaysHowLongAndWhy) {
    const auto banned = [](int timeLeft, const char* reason = "") {
        return WSError{.code = WSError::banned, .banReason = reason, .timeLeft = timeLeft}.Message();
    };
    const auto says = [](const std::string& time, const std::string& reason = {}) {
        return "8001-" + Texts::Fill("Error/8001", time, reason);
    };
    // Counted in minutes: 1501 is a day (1440), an hour (60) and one minute.
    EXPECT_EQ(banned(1501), says(Texts::Fill("Error/Timeleft1", 1, 1, 1)));
    // An hour is still told as 60 minutes, by the shorter text.
    EXPECT_EQ(banned(60), says(Texts::Fill("Error/Timeleft", 60)));
    EXPECT_EQ(banned(0, "mud"), says("", Texts::Fill("Error/BanReason", "mud")));
    // A negative time means a ban without end, while 0 above names no time at all.
    EXPECT_EQ(banned(-1), says(Texts::Of("Error/Forever")));
    // A code without a text of its own borrows that of 9002 but keeps its number in front.
    EXPECT_EQ(WSError{1234}.Message(), "1234-" + Texts::Of("Error/9002"));
}

TEST_F(WebserviceTest, WhatEndsTheSessionIsToldOnce) {
    // Unlike code 5 above, 1001 makes the reply a failure although "s" is 200, and its data is
    // dropped.
    server.Say(R"({"s":200,"code":1001,"data":{"gold":7}})");
    const auto reply = Heard(GetWS<Purse>(server.Url()));
    EXPECT_FALSE(reply);
    EXPECT_EQ(reply->gold, 5);
    // This request was not asked quietly, so the popup is there before anybody calls Show().
    ASSERT_EQ(popups.PopupsActive().size(), 1u);
    reply.Error().Show();
    EXPECT_EQ(popups.PopupsActive().size(), 1u) << "the player knows";
}

TEST_F(WebserviceTest, WithoutAnAnswerThePlayerMayTryAgain) {
    server.Say(R"({"s":200,"data":{"gold":7}})");
    // So many of the next tries get no answer: with 2, the first try and the first repeat fail,
    // and the third reaches the server.
    int lost = 2;
    service.send = [&](HttpRequest request) -> Request<HttpReply> {
        return lost-- > 0 ? HttpReply() : Http::Ask(std::move(request));
    };
    // Held through the whole test, so the canvas may hide only because a question is open, and
    // must come back afterwards.
    const Hold busy = LoadingCanvas::Show();
    const auto ask = [&] { return PostWS<Purse>(server.Url("/purse"), {{"egg", "3"}}); };
    const auto first = ask();
    // The request stays open across all tries; the caller hears only of the last one.
    EXPECT_FALSE(first.IsAnswered());
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing()) << "it would cover the question";
    // Each lost try asks the player anew, so two questions have to be tapped away.
    Tap("submit");
    world.Frame();
    Tap("submit");
    world.Frame();
    EXPECT_TRUE(LoadingCanvas::Instance().IsShowing());
    EXPECT_EQ(Heard(first)->gold, 7);
    // The form has to survive the repeats: the try that gets through still sends it.
    EXPECT_TRUE(WasAsked("egg=3"));

    lost = 1;
    const auto second = ask();
    Tap("cancel");
    const WSError gaveUp = Heard(second).Error();
    EXPECT_EQ(gaveUp.code, ErrorCode::cantConnectToServer);
    EXPECT_TRUE(LoadingCanvas::Instance().IsShowing());
    // Counted after giving up, so only a popup added by Show() could change it.
    const size_t shown = popups.PopupsActive().size();
    gaveUp.Show();
    EXPECT_EQ(popups.PopupsActive().size(), shown) << "the question has told it";
}

TEST_F(WebserviceTest, WithoutAServiceNobodyIsAskedAndNobodyWaits) {
    // Throws on any request at all, so an address must be refused before something is sent to it.
    service.send = [](HttpRequest) -> Request<HttpReply> { throw std::logic_error("asked"); };
    for (const char* address : {"", "http://service.example/api", "ftp://127.0.0.1:80/api"}) {
        service.serviceCheckVersionURL = service.serviceBaseURL = address;
        for (const auto& request :
             {WebserviceHelper::RefreshFBAccessToken("t"), WebserviceHelper::UpdateSocialIdOffline("7")}) {
            // No frame passes before this, so the answer has to be there when the call returns.
            ASSERT_TRUE(request.IsAnswered()) << address;
            EXPECT_EQ(request.TakeAnswer().Error().code, ErrorCode::cantConnectToServer);
        }
    }
    EXPECT_TRUE(popups.PopupsActive().empty());
}

TEST_F(WebserviceTest, ScoresCarryTheirChecksum) {
    Heard(WebserviceHelper::UpdateSocialIdOffline("a b"));
    EXPECT_TRUE(server.asked.starts_with("POST /api/game HTTP"));
    // Of "-1", without a salt.
    EXPECT_TRUE(WasAsked("checksum=6bb61e3b7bce0931da574d19d1d82c88&device=")) << server.asked;
    // The fields go out in alphabetical order, from checksum to v, and a space is written as %20.
    EXPECT_TRUE(WasAsked("&score=-1&socialId=a%20b&v="));
}

TEST_F(WebserviceTest, NoSecretIsLogged) {
    LogCapture log;
    service.accessToken = "t0ken";
    // The token stands where reading fails: an object for a text, a text for an object, a status
    // that is no number, no JSON at all; then once where it belongs. A message that quotes what it
    // could not read would give it away.
    for (const char* reply :
         {R"({"s":200,"data":{"accessToken":{"t1ken":1}}})", R"({"s":200,"data":"t1ken"})",
          R"({"s":"t1ken"})", "t1ken", R"({"s":200,"data":{"accessToken":"t1ken"}})"}) {
        server.Say(reply);
        Heard(WebserviceHelper::LoginOnline("guest", "t2ken"));
        EXPECT_TRUE(WasAsked("POST /api/user/login?deviceId=")) << server.asked;
        EXPECT_TRUE(WasAsked("&kind=guest&loginToken=t2ken"));
    }
    // The way without any answer writes to the log too and must be as discreet.
    service.send = [](HttpRequest) -> Request<HttpReply> { return HttpReply(); };
    Heard(WebserviceHelper::LoginOnline("guest", "t2ken"));
    for (const std::string& secret :
         {std::string("t0ken"), std::string("t1ken"), std::string("t2ken"), platform::DeviceId()})
        EXPECT_FALSE(log.Has(secret)) << secret;
    // Shows that the log was caught at all; on an empty one the checks above would pass for
    // nothing.
    EXPECT_TRUE(log.Has("/api/user/login"));
}

TEST_F(WebserviceTest, AVersionIsServedWhereItSays) {
    // The number in the version is not the timeout itself: 1 comes out as 20.
    service.UseVersion({.api = "https://eu.example/api", .server = "eu7", .connectTimeOutConfig = 1});
    EXPECT_EQ(service.serviceBaseURL, "https://eu.example/api");
    EXPECT_EQ(service.timeout, 20);
    service.UseVersion(Heard(WebserviceHelper::CheckVersion()).record);
    // A version that names no place leaves the address as the last one set it.
    EXPECT_EQ(service.serviceBaseURL, "https://eu.example/api") << "the device knows no other place";
    EXPECT_EQ(service.timeout, 60);
    // Stays where it was although the other address has moved, so the next version check still
    // goes to the first place.
    EXPECT_EQ(service.serviceCheckVersionURL, server.Url("/api"));
}

TEST_F(WebserviceTest, ANewNameLeavesSoManyDiamonds) {
    Player().diamond = 500;
    // The reply tells what is left, not the price: 480 of 500 after one earlier change means that
    // the second costs 20.
    EXPECT_EQ(Heard(WebserviceHelper::ChangeName())->diamond, 500) << "the first one is free";
    Player().changeNameCount = 1;
    EXPECT_EQ(Heard(WebserviceHelper::ChangeName())->diamond, 480);
    Player().changeNameCount = 50;
    EXPECT_EQ(Heard(WebserviceHelper::ChangeName())->diamond, 300) << "the last price stays";
}

TEST_F(WebserviceTest, OnlyTheServiceHasLeaguesAndFrames) {
    // Compares only the two ends, since the headers and the time between them vary. Without a last
    // part the second check always passes.
    const auto asks = [&](const auto& request, const std::string& first, const std::string& last = "") {
        Heard(request);
        EXPECT_TRUE(server.asked.starts_with(first)) << server.asked;
        EXPECT_TRUE(server.asked.ends_with(last)) << server.asked;
    };
    server.Say(R"({"s":200})");
    const std::string me = "?device=" + platform::DeviceId();
    asks(service.loadLeagueLeaderboardV2(40), "GET /api/league" + me + "&score=40&v=4.0&t=6");
    asks(WebserviceHelper::LoadOfflineLeagueEndReward(3), "GET /api/game/reward" + me + "&version=3&t=6");
    // The slash is escaped as %2F in the query below, so it cannot be taken for part of the path.
    Player().socialId = "a/b";
    asks(WebserviceHelper::LoadLeagueLeaderboard(7),
         "GET /api/game" + me + "&level=7&socialId=a%2Fb&v=4.0&t=6");
    asks(WebserviceHelper::LoadSeasonPrize(), "GET /api/game/league?t=6");
    asks(WebserviceHelper::HireFrame(FrameId::Ice), "POST /api/frame/hire", "\r\n\r\naccessToken=&frameId=4");
    asks(WebserviceHelper::UnEquipFrame(FrameId::Ice), "POST /api/frame/unhang");

    PetDetail pet;
    pet.id = "p1";
    const auto food = std::make_shared<PetDetail>();
    food->id = "p2";
    // Lists travel as JSON text inside the form: ["p2"] and [0,2], with brackets, quotes and
    // commas escaped.
    asks(service.rerollPassiveSkillPet(pet, {0, 2}, {food}), "POST /api/kinnabel/reroll",
         "accessToken=&foods=%5B%22p2%22%5D&passiveSkillIndexNeedToReroll=%5B0%2C2%5D&petId=p1");
    // Empty lists are left out altogether instead of being sent as [].
    asks(service.rerollPassiveSkillPet(pet, {}, {}), "POST /api/kinnabel/reroll",
         "\r\n\r\naccessToken=&petId=p1");
}

TEST_F(WebserviceTest, ABoardRanksEverybodyAndThePlayer) {
    server.Say(R"({"s":200,"data":{"leaderboard":[
        {"playerId":"late","score":9,"updatedAt":"2026-06-15T12:00:00.5Z"},
        {"playerId":"best","score":10,"updatedAt":"soon","frameId":4,"frameExpireTime":"2026-06-16 00:00:00"},
        {"playerId":"early","score":9,"updatedAt":"2026-06-15T18:30:00+07:00"}]}})");
    auto board = Heard(WebserviceHelper::LoadLeagueLeaderboard(1)).record;
    // Sorts, gives out ranks and adds the player, whom the reply does not contain.
    board.PreprocessData();
    std::string ids;
    for (const WSLeaderBoardItem& player : board.leaderboard)
        ids += std::to_string(player.rank) + (player.IsMe() ? "me" : player.playerId) + " ";
    // Two have 9 points, and the earlier time goes first: 18:30 at +07:00 is 11:30 in UTC, half an
    // hour before "late".
    EXPECT_EQ(ids, "1best 2early 3late 4me ");
    EXPECT_EQ(board.leaderboard[1].updatedAtTime, DateTime(2026, 6, 15, 11, 30));
    // A time that cannot be read becomes the default DateTime and does not spoil the board.
    EXPECT_EQ(board.leaderboard[0].updatedAtTime, DateTime());
    EXPECT_TRUE(board.leaderboard[0].IsFrameAvailable());
    EXPECT_FALSE(board.leaderboard[1].IsFrameAvailable());

    auto before = board.leaderboard;
    before[0].rank = 3;
    before[1].rank = std::numeric_limits<int>::max();
    board.GenerateRankChanged(before);
    // The new rank less the old one, 1 - 3, so climbing gives a negative number.
    EXPECT_EQ(board.leaderboard[0].rankChangedValue, -2);
    // An old rank of int's maximum must count as no change, not as an enormous leap.
    EXPECT_FALSE(board.leaderboard[1].isRankChanged);
    board.PreprocessData();
    EXPECT_EQ(board.leaderboard.size(), 4u) << "the player is there once";
}

// ---- whatever a server may say

std::string Broken(std::string reply, Random& random) {
    // Takes the length anew at each call, and must give an index inside the reply, so the reply
    // may not be empty.
    const auto place = [&] { return random.Below(reply.size()); };
    switch (random.Below(6)) {
        case 0:  // cut
            reply.resize(place());
            break;
        case 1: {  // a value of another type
            constexpr const char* others[] = {"null", "[]", "{}", "\"x\"", "-1", "true", "1e999", "0.5"};
            // With no colon behind the chosen place the reply stays whole, which is one way that
            // sound ones remain.
            const size_t colon = reply.find(':', place());
            // Overwrites one to four characters, whatever the value's length: 4 replace a null
            // entirely, while a longer value leaves its tail behind.
            if (colon != reply.npos)
                reply.replace(colon + 1, 1 + random.Below(4), others[random.Below(std::size(others))]);
            break;
        }
        case 2: {  // a huge number
            const size_t digit = reply.find_first_of("0123456789", place());
            // Up to 400 nines go in front of a digit, which is more than even a double can hold.
            if (digit != reply.npos) reply.insert(digit, std::string(1 + random.Below(400), '9'));
            break;
        }
        case 3:  // deep nesting
            // Up to 4999 brackets that are never closed, which a reader that calls itself for each
            // level has to survive.
            reply.insert(place(), std::string(random.Below(5000), "[{"[random.Below(2)]));
            break;
        case 4:
            reply[place()] = static_cast<char>(random.Below(256));
            break;
        default:  // pieces in another order
            std::swap(reply[place()], reply[place()]);
    }
    return reply;
}

TEST_F(WebserviceTest, BrokenRepliesStopAndChangeNothing) {
    const LogCapture quiet;
    // Holds fields for all four requests at once, so one text can serve as the reply to each.
    const std::string sound =
        R"({"s":200,"code":null,"timeLeft":3,"data":{"leagueId":"7","timeLeft":60,"accessToken":"a","api":"b",)"
        R"("leaderboards":[{"score":12,"team":"{}"},{"score":3,"team":""}],"timezoneOffset":7.5,)"
        R"("announcement":[{"_id":"1","message":"Hi","repeat":2}],"connectTimeOutConfig":0}})";
    // The whole save as text, to be compared after all the replies.
    const std::string before = DataManager::Instance().GenerateDataJsonString();
    std::string reply;
    service.send = [&](HttpRequest) -> Request<HttpReply> {
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .body = reply};
    };
    int understood = 0;
    const auto hear = [&](const auto& request) {
        ASSERT_TRUE(request.IsAnswered()) << reply;
        const auto heard = request.TakeAnswer();
        EXPECT_TRUE(heard || heard.error || !heard.isSuccess);
        understood += bool(heard);
    };
    for (int i = 0; i < 2500; ++i) {
        // Damages the sound text afresh each time, so every reply has one kind of damage and they
        // do not add up.
        reply = Broken(sound, world.random);
        hear(service.loadLeagueLeaderboardV2(i));
        hear(WebserviceHelper::LoginOnline("guest", "t"));
        hear(WebserviceHelper::CheckVersionOnline("android"));
        hear(WebserviceHelper::GetAnnouncement());
    }
    // Of 10000 answers (2500 rounds of four) between 101 and 8999 must succeed: fewer would mean
    // that the damage spoils nearly all, more that it hardly does any.
    EXPECT_GT(understood, 100) << "some are still sound";
    EXPECT_LT(understood, 9000);
    EXPECT_TRUE(popups.PopupsActive().empty());
    EXPECT_EQ(DataManager::Instance().GenerateDataJsonString(), before);
}

}  // namespace
}  // namespace game
