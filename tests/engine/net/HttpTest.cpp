/*
 * Checks HTTP requests, the rules for which addresses may be asked, and the photos downloaded on
 * top of them. Requests go to a Server on this machine, which answers from its own thread with
 * whatever text the test has put in answer, so that text must be set before asking. Replies are
 * told only while the world runs a frame. One frame is enough while the world waits for loads;
 * tests that need requests to stay open turn waitsForLoads off or empty the answer, which keeps
 * the server silent.
 */
#include "engine/net/Http.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <optional>

#include "engine/draw/pictures/Image.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/net/Gate.h"
#include "engine/net/Photos.h"
#include "tests/engine/net/Server.h"

namespace engine {
namespace {

class HttpTest : public testing::Test {
  protected:
    // Declared first and so destroyed last: it still listens while the world is taken down.
    Server server;
    World world;

    // Sends one request and returns its reply, which must come in the very next frame and not
    // within Send. Without a reply value() throws, which fails the test.
    HttpReply Ask(HttpRequest request) {
        std::optional<HttpReply> answered;
        Http::Current().Send(nullptr, std::move(request), [&](const HttpReply& reply) { answered = reply; });
        EXPECT_FALSE(answered);
        world.Frame();
        return answered.value();
    }
    using Outcome = HttpReply::Outcome;
};

TEST_F(HttpTest, SendsFormsAndHeaders) {
    // A form makes the request a POST, put makes it a PUT and remove a DELETE. In a form the
    // ampersand must be escaped, or it would separate fields, and é becomes the two bytes of its
    // UTF-8.
    const HttpReply reply = Ask({.url = server.Url("/login"),
                                 .headers = {{"accessToken", "t1"}},
                                 .form = {{"kind", "a&b"}, {"name", "é"}}});
    EXPECT_TRUE(reply.IsGood());
    EXPECT_EQ(reply.body, "hi");
    // Read from the Date header of the server's default answer.
    EXPECT_EQ(reply.date, DateTime(2026, 12, 23, 1, 47));
    EXPECT_EQ(server.asked.substr(0, 12), "POST /login ");
    EXPECT_NE(server.asked.find("accessToken: t1\r\n"), std::string::npos);
    EXPECT_NE(server.asked.find("kind=a%26b&name=%C3%A9"), std::string::npos);
    using namespace std::string_literals;
    // The s suffix keeps the zero byte, where a plain literal would end. The body of a PUT is sent
    // as it is, without the escaping of a form.
    Ask({.url = server.Url("/kept"), .put = "a\0&b"s});
    EXPECT_TRUE(server.asked.starts_with("PUT /kept "));
    EXPECT_TRUE(server.asked.ends_with("\r\n\r\na\0&b"s));
    Ask({.url = server.Url("/kept"), .remove = true});
    EXPECT_TRUE(server.asked.starts_with("DELETE /kept "));
}

TEST_F(HttpTest, TellsFailuresApart) {
    EXPECT_EQ(Ask({.url = "http://127.0.0.1:1/"}).outcome, Outcome::NoConnection);
    EXPECT_EQ(Ask({.url = "file:///etc/passwd"}).outcome, Outcome::BadRequest);
    // Plain http is refused for a host elsewhere, though it is accepted for this machine.
    EXPECT_EQ(Ask({.url = "http://service.example/"}).outcome, Outcome::BadRequest);
    // The line break in the value would begin a second header.
    EXPECT_EQ(Ask({.url = server.Url(), .headers = {{"a", "b\r\nc: d"}}}).outcome, Outcome::BadRequest);
    // The body "hi" is one byte longer than allowed.
    EXPECT_EQ(Ask({.url = server.Url(), .longest = 1}).outcome, Outcome::TooLarge);
    server.answer = "HTTP/1.1 503 Busy\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
    const HttpReply busy = Ask({.url = server.Url()});
    // The outcome says whether an answer arrived, the status what the server thought of it; IsGood
    // looks at both.
    EXPECT_EQ(busy.outcome, Outcome::Answered);
    EXPECT_EQ(busy.status, 503);
    EXPECT_FALSE(busy.IsGood());
    // Nine bytes are promised and four come before the connection closes.
    server.answer = "HTTP/1.1 200 OK\r\nContent-Length: 9\r\nConnection: close\r\n\r\nhalf";
    EXPECT_EQ(Ask({.url = server.Url()}).outcome, Outcome::NoConnection) << "half an answer is none";
    // An empty answer makes the server hold the connection open in silence, so only the timeout
    // can end it.
    server.answer.clear();
    EXPECT_EQ(Ask({.url = server.Url(), .timeout = 0.05f}).outcome, Outcome::TimedOut);
}

TEST_F(HttpTest, TokensStayWithTheServerThatWasAsked) {
    Server other;
    server.answer = "HTTP/1.1 302 There\r\nLocation: " + other.Url() +
                    "\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
    // Without headers of its own the request follows the redirect, and "hi" comes from the other
    // server.
    EXPECT_EQ(Ask({.url = server.Url()}).body, "hi");
    other.asked.clear();
    // With a token the redirect is handed back as the reply, so the token never reaches the other
    // server.
    EXPECT_EQ(Ask({.url = server.Url(), .headers = {{"accessToken", "t1"}}}).status, 302);
    EXPECT_EQ(other.asked, "");
}

TEST(GateTest, OnlyPrivateConnectionsPass) {
    // Encrypted schemes pass in either case of letters, and plain http only for this machine. What
    // stands before an @ is not the host, and a name that merely begins with the digits of this
    // machine is still a name elsewhere.
    const std::pair<const char*, bool> addresses[] = {
        {"https://service.example/api", true},
        {"HTTPS://service.example", true},
        {"wss://chat.example/room", true},
        {"http://127.0.0.1:8080/api", true},
        {"http://service.example/api", false},
        {"http://127.0.0.1:x@service.example/", false},
        {"https://service.example@other.example/", false},
        {"http://127.0.0.1.service.example/", false},
        {"http://192.168.1.1/", false},
        {"file:///etc/passwd", false},
        {"ftp://127.0.0.1/", false},
        {"service.example", false},
        {"", false},
    };
    for (const auto& [address, isPrivate] : addresses) EXPECT_EQ(IsPrivate(address), isPrivate) << address;
}

TEST(GateTest, HomesAreNotTheInternet) {
    // Some entries lie right at the edge of a private range: 172.31 is the last inside, 172.32 the
    // first outside. IPv6 forms that carry an IPv4 address are judged by the address they carry.
    const std::pair<const char*, bool> hosts[] = {
        {"93.184.216.34", true},
        {"172.32.0.1", true},
        {"192.167.0.1", true},
        {"127.0.0.1", false},
        {"10.1.2.3", false},
        {"172.16.0.1", false},
        {"172.31.255.255", false},
        {"192.168.1.1", false},
        {"169.254.169.254", false},
        {"0.0.0.0", false},
        {"100.100.1.1", false},
        {"224.0.0.1", false},
        {"2606:2800:220:1::1", true},
        {"::1", false},
        {"::", false},
        {"fe80::1", false},
        {"fd00::1", false},
        {"::ffff:192.168.1.1", false},
        {"64:ff9b::93.184.216.34", true},
        {"64:ff9b::10.0.0.1", false},
    };
    for (const auto& [name, isInternet] : hosts) {
        // The family is set here because inet_pton fills in only the address, and behind a plain
        // sockaddr the family is all that tells the two kinds apart.
        sockaddr_in v4{.sin_family = AF_INET};
        sockaddr_in6 v6{.sin6_family = AF_INET6};
        const bool isV4 = inet_pton(AF_INET, name, &v4.sin_addr) == 1;
        // The IPv6 reading is tried only when the IPv4 one has failed; a name that is neither
        // stops the test.
        ASSERT_TRUE(isV4 || inet_pton(AF_INET6, name, &v6.sin6_addr) == 1) << name;
        const auto& host =
            isV4 ? reinterpret_cast<const sockaddr&>(v4) : reinterpret_cast<const sockaddr&>(v6);
        EXPECT_EQ(IsInternet(host), isInternet) << name;
    }
}

TEST_F(HttpTest, AnAddressFromOutsideLeadsToNobodysHome) {
    // Runs from the last colon to the end, so it brings the closing slash along.
    const std::string port = server.Url().substr(server.Url().rfind(':'));
    // The https addresses satisfy the rule about schemes, which leaves the host as the reason to
    // refuse them.
    for (const std::string& url : {server.Url(), "https://localhost" + port, "https://127.0.0.1" + port})
        EXPECT_FALSE(Ask({.url = url, .isFromOutside = true}).IsGood()) << url;
    // Even the opening bytes of an encrypted connection would have been kept in asked.
    EXPECT_EQ(server.asked, "") << "not even a greeting";
}

TEST_F(HttpTest, CanBeAborted) {
    // Keeps the request open, so that there is something to abort.
    server.answer.clear();
    std::optional<HttpReply> answered;
    const uint64_t number = Http::Current().Send(nullptr, {.url = server.Url()},
                                                 [&](const HttpReply& reply) { answered = reply; });
    Http::Current().Abort(number);
    world.Frame();
    // An aborted request is still told, in the next frame, with an outcome of its own.
    EXPECT_EQ(answered.value().outcome, Outcome::Aborted);
}

TEST_F(HttpTest, SlowServersHoldUpNobodyElse) {
    Server mute;
    mute.answer.clear();
    // Otherwise a frame would wait for the silent requests, and the order of replies would show
    // nothing.
    world.waitsForLoads = false;
    std::vector<HttpReply::Outcome> told;
    const auto tell = [&](const HttpReply& reply) { told.push_back(reply.outcome); };
    // The mute server takes one connection at a time and leaves it only when the client gives up,
    // so these keep it busy.
    for (int i = 0; i < 4; ++i) Http::Current().Send(nullptr, {.url = mute.Url(), .timeout = 0.5f}, tell);
    const uint64_t last = Http::Current().Send(nullptr, {.url = mute.Url()}, tell);
    Http::Current().Send(nullptr, {.url = server.Url()}, tell);
    // Runs frames until enough replies are told, for about 3 s at most.
    const auto waitFor = [&](size_t count) {
        for (int i = 0; i < 300 && told.size() < count; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            world.Frame();
        }
    };
    waitFor(1);
    // Sent last and told first, ahead of five requests that are still open.
    EXPECT_EQ(told, std::vector{Outcome::Answered});
    Http::Current().Abort(last);
    waitFor(2);
    EXPECT_EQ(told.back(), Outcome::Aborted);
    // One answered, one aborted and four timed out make six.
    waitFor(6);
    EXPECT_EQ(told.size(), 6u);
    EXPECT_EQ(std::ranges::count(told, Outcome::TimedOut), 4);
}

TEST_F(HttpTest, AnAnswerToSomebodyGoneIsNotTold) {
    Object& screen = Object::Create("screen");
    bool told = false;
    Http::Current().Send(&screen, {.url = server.Url()}, [&](const HttpReply&) { told = true; });
    screen.Destroy();
    // With waiting on, this frame would bring the reply while the screen still lives.
    world.waitsForLoads = false;
    world.Frame();  // it goes at the end of this one
    // Now the reply is waited for, so silence means that its owner is gone and not that it was
    // late.
    world.waitsForLoads = true;
    world.Frame();
    EXPECT_FALSE(told);
}

// Returns the bytes of a PNG of this size, by way of a file that each call overwrites. It has
// EXPECT and not ASSERT because ASSERT can only be used where nothing is returned.
std::string PngOf(int width, int height) {
    const std::string path = testing::TempDir() + "photo.png";
    EXPECT_TRUE(Image(width, height).SavePng(path));
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

class PhotosTest : public HttpTest {
  protected:
    std::vector<const Picture*> told;
    Object& face = Object::Create("face");

    // Puts a check between Photos and Http: each request must be marked as coming from outside,
    // and the mark is then taken off, since with it the server on this machine would be refused.
    PhotosTest() {
        server.Say(PngOf(3, 2));
        Photos::Current().send = [](HttpRequest request) {
            EXPECT_TRUE(std::exchange(request.isFromOutside, false));  // but the server is on this machine
            return Http::Ask(std::move(request));
        };
    }
    // Hides the Ask of HttpTest. A photo that could not be had is noted as a null pointer.
    void Ask(const Referable& owner, const std::string& address) {
        Photos::Current().Ask(&owner, address, [this](const Picture* photo) { told.push_back(photo); });
    }
    void Frames() {
        for (int i = 0; i < 3; ++i) world.Frame();
    }
};

TEST_F(PhotosTest, AreDownloadedOnceAndToldToAll) {
    Ask(face, server.Url("/a"));
    Ask(Object::Create("other"), server.Url("/a"));
    Frames();
    ASSERT_EQ(told.size(), 2u);
    ASSERT_TRUE(told[0]);
    EXPECT_EQ(told[0]->size, Vec2(3, 2));
    server.asked.clear();
    Ask(face, server.Url("/a"));
    // No frame has passed since asking: a photo already there is told at once, as the same picture
    // and without a request.
    EXPECT_EQ(told, (std::vector{told[0], told[0], told[0]}));
    EXPECT_EQ(server.asked, "");
}

TEST_F(PhotosTest, OnlyTheLastOneAskedForIsTold) {
    Ask(face, server.Url("/b"));
    Ask(face, server.Url("/c"));
    Frames();
    EXPECT_EQ(told.size(), 1u);
    Ask(face, server.Url("/d"));
    // An empty address asks for nothing, but still takes the place of the request for /d.
    Ask(face, "");
    Frames();
    EXPECT_EQ(told.size(), 1u);
}

TEST_F(PhotosTest, WhatIsNoPictureOrTooLargeIsNone) {
    // Three ways to fail: bytes that are no image, an image with too many pixels, and a body one
    // byte over the limit.
    const std::string pictures[] = {"no picture", PngOf(3000, 2000), std::string(Photos::longest + 1, 'x')};
    for (const std::string& body : pictures) {
        server.Say(body);
        Ask(face, server.Url("/e"));
        Frames();
        EXPECT_EQ(told, std::vector<const Picture*>{nullptr});
        told.clear();
    }
    // The address is the one that has just failed three times, so a failure must not be remembered
    // as a photo is.
    server.Say(PngOf(1, 1));
    Ask(face, server.Url("/e"));
    Frames();
    EXPECT_TRUE(told.at(0)) << "it may be there the next time";
}

}  // namespace
}  // namespace engine
