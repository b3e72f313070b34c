// A line to a server that stays open: what travels over it, and what becomes of it when the server does as it
// likes.

#include "platform/LiveLine.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <optional>

#include "platform/WebSocketFrames.h"
#include "tests/game/player/net/ChatServer.h"

namespace game {
namespace {

using platform::LiveLine, platform::WebSocketFrames;
using Kind = WebSocketFrames::Kind;
using namespace std::string_literals;

TEST(WebSocketFramesTest, MessagesComeInPieces) {
    WebSocketFrames frames;
    // A text begun with "Hel", a whole ping in between, the text's end "lo", then 200 letters with
    // their length in two bytes (0x00C8). The s suffix keeps the zero byte from ending the string.
    const std::string came =
        "\x01\x03"
        "Hel"
        "\x89\x01"
        "p"
        "\x80\x02"
        "lo"
        "\x81\x7E\x00\xC8"s +
        std::string(200, 'x');
    std::vector<std::pair<Kind, std::string>> heard;
    // One byte at a time, so Next() must give nothing until a message is whole. The ping therefore
    // comes out before the "Hello" that began earlier.
    for (const char byte : came) {
        frames.Take({&byte, 1});
        while (const auto message = frames.Next()) heard.emplace_back(message->kind, message->text);
    }
    EXPECT_EQ(heard, (std::vector<std::pair<Kind, std::string>>{
                         {Kind::Ping, "p"}, {Kind::Text, "Hello"}, {Kind::Text, std::string(200, 'x')}}));
}

TEST(WebSocketFramesTest, NoServerMaySendThese) {
    // In turn: a masked frame, a reserved bit set, a continuation of nothing, a new text before
    // the old one has ended, and a length of 2147483647 bytes, which must be refused from the
    // header alone.
    for (const std::string& bytes : {"\x81\x81"s, "\xC1\x01"s, "\x80\x01x"s, "\x01\x01x\x81\x01y"s,
                                     "\x81\x7F\x00\x00\x00\x00\x7F\xFF\xFF\xFF"s}) {
        WebSocketFrames frames;
        frames.Take(bytes);
        EXPECT_THROW(frames.Next(), std::runtime_error) << bytes.size();
    }
}

TEST(WebSocketFramesTest, ClientsMixTheirs) {
    // The mask goes out high byte first after 0x85, the mask bit plus 5. Each letter is mixed with
    // its byte of the mask: 'H' is 0x48, and with 0x37 it becomes 0x7F.
    EXPECT_EQ(WebSocketFrames::Pack(Kind::Text, "Hello", 0x37fa213d),
              "\x81\x85\x37\xfa\x21\x3d\x7f\x9f\x4d\x51\x58"s);
    // A mask of 0 leaves the text as it is. 300 is 0x012C, in two bytes after 0xFE.
    EXPECT_EQ(WebSocketFrames::Pack(Kind::Text, std::string(300, 'x'), 0).substr(0, 4), "\x81\xFE\x01\x2C"s);
    // 70000 is 0x11170 and too big for two bytes, so eight follow 0xFF.
    EXPECT_EQ(WebSocketFrames::Pack(Kind::Bytes, std::string(70'000, 'x'), 0).substr(0, 10),
              "\x82\xFF\x00\x00\x00\x00\x00\x01\x11\x70"s);
}

class LiveLineTest : public testing::Test {
  protected:
    // Declared before the line, so it listens when the line is opened and outlives the line at the
    // end.
    ChatServer server;
    std::unique_ptr<LiveLine> line = platform::OpenSocketIo(server.Url());

    // The condition itself takes the event, so the one that ends the waiting is the one returned.
    // Empty after ten seconds without any.
    std::optional<LiveLine::Event> Next() {
        std::optional<LiveLine::Event> event;
        Soon([&] { return (event = line->Next()).has_value(); });
        return event;
    }
    void ExpectNext(const char* name) {
        const auto event = Next();
        ASSERT_TRUE(event) << name;
        EXPECT_EQ(event->name, name);
    }
    // Looks through all that was heard since the server began, so it says nothing about order or
    // how recent a text is.
    bool IsHeard(const std::string& text) {
        return Soon([&] { return std::ranges::count(server.Heard(), text) > 0; });
    }
};

TEST_F(LiveLineTest, BothSidesSendEvents) {
    // Waiting for this first makes sure that there is a connection for the server to write to.
    ExpectNext("open");
    server.Say("new msg", R"({"user": "Mira", "msg": "hi"})");
    const auto event = Next();
    ASSERT_TRUE(event);
    EXPECT_EQ(event->name, "new msg");
    EXPECT_EQ(event->with.TextOr("user"), "Mira");
    line->Send("list room");
    line->Send("change room", "7");
    EXPECT_TRUE(IsHeard(R"(42["list room"])"));
    EXPECT_TRUE(IsHeard(R"(42["change room",7])"));
    // A bare "2" is Engine.IO's ping. The test sends no reply of its own, so the "3" has to come
    // from the line.
    server.SendFrame(0x81, "2");
    EXPECT_TRUE(IsHeard("3")) << "the server asks whether anybody is there";
}

TEST_F(LiveLineTest, BrokenEventsArePassedOver) {
    ExpectNext("open");
    for (const char* text :
         {"42", "42[", "42[7]", "42[]", "42{\"a\":1}", "42[\"x\",{]", "9", "", "42\xFF\xFE"})
        server.SendFrame(0x81, text);
    // Binary, where events are expected as text.
    server.SendFrame(0x82, "bytes");
    server.Say("still there", "1");
    // This must be the very next event: an "error" or "close" caused by any of the broken ones
    // would turn up here instead.
    ExpectNext("still there");
}

TEST_F(LiveLineTest, ABrokenLineIsTakenUpAgain) {
    ExpectNext("open");
    server.HangUp();
    ExpectNext("close");
    ExpectNext("open");
    EXPECT_EQ(server.visits, 2);
    // 0xFF sets the reserved bits, so here it is the client that has to give up the connection,
    // without the server hanging up.
    server.SendFrame(0xFF, "nonsense");
    ExpectNext("close");
    ExpectNext("open");
}

// The game may sleep for hours while others write.
TEST_F(LiveLineTest, NothingPilesUpWhileNobodyListens) {
    ExpectNext("open");
    constexpr int count = 500;
    for (int i = 0; i < count; ++i) server.Say("new msg", std::to_string(i));
    for (int i = 0; i < count; ++i) {
        // The first look comes only after all 500 were sent, so they have to wait somewhere
        // between the socket and Next().
        const auto event = Next();
        ASSERT_TRUE(event) << i;
        ASSERT_EQ(event->with.whole, i) << "in their order, and none is lost";
    }
}

TEST(LiveLineAddressTest, OnlyPrivateLinesAreOpened) {
    // Unencrypted to a named host, unencrypted within a local network, empty, and encrypted but
    // with a user and password in it.
    for (const char* address : {"ws://chat.example", "http://192.168.1.1", "", "wss://a:b@chat.example"}) {
        // Asked once and without Soon: the refusal must be there at once, before any connecting.
        const auto event = platform::OpenSocketIo(address)->Next();
        ASSERT_TRUE(event) << address;
        EXPECT_EQ(event->name, "error") << address;
    }
}

}  // namespace
}  // namespace game
