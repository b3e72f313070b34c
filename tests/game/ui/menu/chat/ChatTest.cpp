// The chat, with a server that says what the test wants.

#include <deque>

#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "engine/draw/text/Text.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LinkTaps.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "game/player/net/ChatLine.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using namespace std::string_literals;

// Plays a chat server to the chat screen and checks what the screen shows and sends back. A Talk
// holds both directions: tests queue events with Say, the ScriptedLine hands them to the game one
// at a time, and whatever the game sends is kept for counting. Enter has to come first, since it
// sets the server address, opens the screen and reports the line as open. After Say a test must
// let time pass, because the game fetches events itself.
struct Talk {
    std::deque<platform::LiveLine::Event> toHear;
    std::vector<std::pair<std::string, std::string>> heard;
    // Lines open at this moment, not how many there ever were: each ScriptedLine adds one when
    // made and takes it away when destroyed.
    int lines = 0;

    void Say(const char* event, std::string_view json = "null") {
        // An event without data carries a JSON null, so "open" and "close" need no second
        // argument.
        toHear.push_back({event, JsonValue::Parse(json)});
    }
    int Count(std::string_view event) const {
        return static_cast<int>(std::ranges::count(heard, event, [](const auto& one) { return one.first; }));
    }
};

class ScriptedLine final : public platform::LiveLine {
  public:
    explicit ScriptedLine(Talk& of) : talk(of) { ++talk.lines; }
    ~ScriptedLine() override { --talk.lines; }
    std::optional<Event> Next() override {
        // An empty result means that there is nothing to hear just now; it does not end the line.
        if (talk.toHear.empty()) return {};
        // Moved out before pop_front, which destroys the element at the front.
        Event event = std::move(talk.toHear.front());
        talk.toHear.pop_front();
        return event;
    }
    void Send(const std::string& event, std::string json) override { talk.heard.emplace_back(event, json); }

  private:
    // Borrowed from the test, so it has to outlive the line.
    Talk& talk;
};

class ChatTest : public MenuTest {
  protected:
    ChatTest() {
        // Whatever address the game asks for, it gets a line to the same talk, so what was queued
        // or heard outlasts a reconnection.
        ChatLine::connect = [this](const std::string&) { return std::make_unique<ScriptedLine>(talk); };
        Player().name = "Mira";
        WebserviceHelper::Current().accessToken = "t0ken";
    }
    // The connector is shared by the whole program and would otherwise keep pointing to a test
    // that is gone.
    ~ChatTest() override { ChatLine::connect = platform::OpenSocketIo; }

    void Enter() {
        WebserviceHelper::Current().chatSocketUrl = "wss://chat.example";
        Open();
        Menu().StartRoutine(Go("Chat"));
        Pass(1);
        EXPECT_TRUE(Part("loading").IsActive());
        talk.Say("open");
        Pass(0.1);
    }
    static Object& Part(const char* name) {
        return *MenuScreen::Uppermost()->GetObject().FindDescendant(name);
    }
    static InputField& Line() { return Part("input").Get<InputField>(); }
    static RowList& Messages() { return Part("rows").Get<RowList>(); }
    static std::string Shown(size_t message) {
        // Only rows in sight exist. The words for a missing row contain nothing the tests search
        // for, so such a search fails instead of crashing.
        const Object* row = Messages().RowOf(message);
        return row ? row->FindBelow<Label>()->Text() : "out of sight";
    }
    void Write(const std::string& text) {
        // Set puts the text in without a finger, so it works even when the field can't be touched.
        Line().Set(text);
        Tap(Part("send"));
    }
    void SayMany(int count) {
        for (int i = 0; i < count; ++i)
            talk.Say("new msg", R"({"user": "Bao", "msg": ")" + std::to_string(i) + "\"}");
        // The wait grows with the number of messages: 60 get 1.65 s, 400 get 2.5 s.
        Pass(count / 400.0 + 1.5);
    }

    Talk talk;
};

TEST_F(ChatTest, ThereIsNoWayToItWithoutAServer) {
    Open();
    EXPECT_FALSE(Place::IsOpen("Chat", WSHomeScreenResponse()));
    WebserviceHelper::Current().chatSocketUrl = "ws://chat.example";
    EXPECT_FALSE(Place::IsOpen("Chat", WSHomeScreenResponse())) << "others could read along";
    WebserviceHelper::Current().chatSocketUrl = "wss://chat.example";
    EXPECT_TRUE(Place::IsOpen("Chat", WSHomeScreenResponse()));
}

TEST_F(ChatTest, WhoMayWriteIsHeard) {
    Enter();
    // The line is open, but no "can chat" has come yet, and without it nothing is sent.
    Write("too early");
    EXPECT_EQ(talk.Count("msg"), 0);
    talk.Say("join room", R"({"room": 3, "msg": [{"user": "Bao", "msg": "hi"}]})");
    talk.Say("can chat", R"({"nextTimeCanChat": 0})");
    Pass(0.5);
    EXPECT_FALSE(Part("loading").IsActive());
    EXPECT_EQ(Text(Part("content"), "title"), "Room 3");
    EXPECT_NE(Shown(0).find("Bao"), std::string::npos);

    Write("");
    EXPECT_EQ(talk.Count("msg"), 0);
    // The quotes would break the JSON if they were not escaped; reading it back must give the same
    // text.
    Write("what a \"nice\" evening");
    ASSERT_EQ(talk.Count("msg"), 1);
    const JsonValue said = JsonValue::Parse(talk.heard.back().second);
    EXPECT_EQ(said.TextOr("user"), "Mira");
    EXPECT_EQ(said.TextOr("msg"), "what a \"nice\" evening");
    EXPECT_EQ(said.TextOr("accessToken"), "t0ken");
    EXPECT_EQ(said.IntOr("room", 0), 3);
    EXPECT_EQ(Line().Text(), "");
    Write("visit www.example.com");
    // An address is replaced by one star for each of its characters, 15 here, and the rest is
    // still sent.
    EXPECT_EQ(JsonValue::Parse(talk.heard.back().second).TextOr("msg"), "visit ***************");
}

TEST_F(ChatTest, NothingIsLostWhenTheLineBreaks) {
    Enter();
    talk.Say("can chat", R"({"nextTimeCanChat": 0})");
    talk.Say("close");
    Pass(0.1);
    Write("hello?");
    EXPECT_EQ(talk.Count("msg"), 0);
    talk.Say("open");
    Pass(0.1);
    // Neither the text nor the permission is given a second time: both have outlasted the break.
    Tap(Part("send"));
    EXPECT_EQ(talk.Count("msg"), 1);
}

TEST_F(ChatTest, WhoWritesTooMuchWaits) {
    Enter();
    EXPECT_EQ(Text(Part("input"), "shown"), Texts::Of("UI/Entertext")) << "nobody has said no";
    // In milliseconds: 90000 are 90 s, so after 89 s the ban still holds.
    talk.Say("can chat", R"({"nextTimeCanChat": 90000})");
    Pass(89);
    EXPECT_EQ(Text(Part("input"), "shown"), Texts::Of("UI/ChatBanned"));
    Write("me again");
    EXPECT_EQ(talk.Count("msg"), 0);
    EXPECT_EQ(Line().Text(), "me again") << "typed by the test: no finger gets there";
    EXPECT_EQ(talk.Count("can chat"), 0);
    // This goes past the 90 s, when the game asks by itself, and just once, whether it may write
    // again.
    Pass(3);
    EXPECT_EQ(talk.Count("can chat"), 1);
    talk.Say("can chat", R"({"nextTimeCanChat": 0})");
    Pass(0.1);
    Write("me again");
    EXPECT_EQ(talk.Count("msg"), 1);
}

TEST_F(ChatTest, NobodyFillsTheRoomAlone) {
    Enter();
    talk.Say("can chat", R"({"nextTimeCanChat": 0})");
    Pass(0.1);
    Line().Set(std::string(500, 'w'));
    const size_t most = CountCodePoints(Line().Text());
    EXPECT_GT(most, 20u);
    EXPECT_LT(most, 120u);
    // The field is full, so one more letter must change nothing. Comparing bytes with code points
    // works because a "w" is one byte.
    Line().Set(Line().Text() + "w");
    EXPECT_EQ(Line().Text().size(), most);
}

TEST_F(ChatTest, WhatOthersWriteIsOnlyText) {
    Enter();
    // From here on come tags, wrong types, missing fields and numbers too big for an int. None of
    // them may stop the chat.
    talk.Say("new msg", R"({"user": "<size=200>Zed", "msg": "<color=red>red</color>\nline"})");
    talk.Say("new msg", R"({"user": 7, "msg": {"a": 1}})");
    talk.Say("new msg", "[1, 2]");
    // Even with an unreadable room and list of messages this counts as joining, which empties the
    // rows; hence the count of 0 below.
    talk.Say("join room", R"({"room": "seven", "msg": 12})");
    talk.Say("can chat", R"({"nextTimeCanChat": -1e300})");
    talk.Say("list room", R"({"max": 1e99, "data": [1, {"room": -5, "quantity": 1e20}]})");
    Pass(0.5);
    EXPECT_EQ(Messages().Count(), 0u) << "joined another room, where nothing was said";
    talk.Say("new msg", R"({"user": "<size=200>Zed", "msg": "<color=red>red</color>\nline"})");
    Pass(0.5);
    const TextLayout& row = Messages().RowOf(0)->FindBelow<Label>()->Layout();
    // The line break in the message must not make a second line, or one message could pass for
    // two.
    EXPECT_EQ(row.lines.size(), 1u);
    EXPECT_EQ(row.colors.size(), 1u) << "that of the name";
    // The name is 13 characters as written and the message 27, together 40; with whatever is set
    // between them there are more. Had the tags been taken as tags, far fewer would be left.
    EXPECT_GT(row.letters.size(), 40u) << "what looks like a tag is read as it stands";
}

TEST_F(ChatTest, NoLinkHidesWhereItLeads) {
    Enter();
    talk.Say("new msg", R"({"user": "Bao", "msg": "[url=https://a.example/fair]All about the fair[/url]!"})");
    Pass(0.5);
    EXPECT_NE(Shown(0).find("[url=https://a.example/fair]All about the fair[/url]!"), std::string::npos);
    // Unlike in announcements, the link tag stays visible and the words get no LinkTaps.
    EXPECT_FALSE(Messages().RowOf(0)->FindDescendant("words")->Find<LinkTaps>());
}

TEST_F(ChatTest, NewMessagesAreFollowedUnlessOlderOnesAreRead) {
    Enter();
    talk.Say("join room", R"({"room": 1, "msg": []})");
    SayMany(60);
    const ScrollView& view = Part("list").Get<ScrollView>();
    // Zero is the lower end, where the newest message stands.
    EXPECT_EQ(view.Normalised().y, 0);
    // Halfway up, as if someone were reading older messages; new ones must then leave the view
    // where it is.
    Part("list").Get<ScrollView>().SetNormalised({0, 0.5f});
    const float read = view.Scrolled().y;
    SayMany(5);
    EXPECT_NEAR(view.Scrolled().y, read, 1);
    // Joining a room starts afresh at the newest message, though the view had been left in the
    // middle.
    talk.Say("join room", R"({"room": 2, "msg": [{"user": "a", "msg": "b"}]})");
    SayMany(30);
    EXPECT_EQ(view.Normalised().y, 0);
    SayMany(400);
    // 431 messages have come to this room, but the list stops at its limit. The last row is the
    // newest, so it is the oldest that go.
    EXPECT_EQ(Messages().Count(), ChatLine::mostMessages);
    EXPECT_NE(Shown(ChatLine::mostMessages - 1).find("399"), std::string::npos);
}

TEST_F(ChatTest, AnotherRoom) {
    Enter();
    talk.Say("join room", R"({"room": 3, "msg": []})");
    Pass(0.1);
    Tap(Part("change-room"));
    EXPECT_EQ(talk.Count("list room"), 1);
    EXPECT_TRUE(LoadingCanvas::Instance().IsShowing());
    // Here max is how many people a room holds: room 2 is full with 50, and room 3 is the one the
    // player is in.
    talk.Say("list room", R"({"max": 50, "data": [{"room": 3, "quantity": 9}, {"room": 2, "quantity": 50},
                                                   {"room": 120, "quantity": 1}]})");
    Pass(0.5);
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
    auto& popups = PopupManager::Instance();
    RowList& rooms = *popups.PopupsActive().back()->GetObject().FindBelow<RowList>();
    // Far more rows than the three rooms in the answer: rooms it does not mention can be chosen
    // too.
    EXPECT_EQ(rooms.Count(), 101u);
    // Row 2 is room 3, as rows count from 0. Tapping one's own room asks the server for nothing.
    Tap(*rooms.RowOf(2));
    // Room 2 is full, which the game says by itself without asking the server.
    Tap(*rooms.RowOf(1));
    EXPECT_EQ(Text(popups.PopupsActive().back()->GetObject(), "message"), Texts::Of("Error/3000"));
    EXPECT_EQ(talk.Count("change room"), 0);
    popups.PopupsActive().back()->Close();
    Pass(0.5);

    Tap(*rooms.RowOf(0));
    EXPECT_EQ(talk.heard.back(), std::pair("change room"s, "1"s));
    talk.Say("change room error", R"({"code": 3000})");
    Pass(0.5);
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
    // Only the message is closed; the list of rooms stays beneath it, so the same row can be
    // tapped again.
    popups.PopupsActive().back()->Close();
    Pass(0.5);
    Tap(*rooms.RowOf(0));
    Pass(11);
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing()) << "a server that says nothing holds nobody up";
    // The answer comes after the game has given up waiting, and it still counts: the list closes
    // and the title changes.
    talk.Say("join room", R"({"room": 1, "msg": []})");
    Pass(0.5);
    EXPECT_TRUE(popups.PopupsActive().empty());
    EXPECT_EQ(Text(Part("content"), "title"), "Room 1");
}

TEST_F(ChatTest, WhoLeavesHangsUp) {
    Enter();
    EXPECT_EQ(talk.lines, 1);
    MenuScreen::Uppermost()->GoBack();
    Pass(1);
    // The count falls only when the line is destroyed, so this shows that the chat does not keep
    // it after the screen is left.
    EXPECT_EQ(talk.lines, 0);
    EXPECT_FALSE(MenuScreen::Uppermost());
}

}  // namespace
}  // namespace game
