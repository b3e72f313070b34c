/*
 * Checks the internet test against a local server, passing the world's frames until each request
 * is answered. Of two pages both must be asked within 24 tries, and a 503 as well as a port that
 * gives no answer must count as offline.
 */
#include "game/player/net/CheckInternet.h"

#include <gtest/gtest.h>

#include <set>

#include "tests/engine/net/Server.h"

namespace game {

TEST(CheckInternetTest, AsksOneOfItsPagesEachTime) {
    Server server;
    World world;
    auto& internet = world.Get<CheckInternet>();
    EXPECT_EQ(internet.pages.size(), 8u);
    const auto isOnline = [&world] {
        const Request<bool> asked = CheckInternet::IsOnline();
        // After 600 frames without an answer the result is false, the same as offline.
        for (int i = 0; i < 600 && !asked.IsAnswered(); ++i) world.Frame();
        return asked.IsAnswered() && asked.TakeAnswer();
    };
    internet.pages = {server.Url("/a"), server.Url("/b")};
    std::set<std::string> pages;
    for (int i = 0; i < 24; ++i) {
        EXPECT_TRUE(isOnline());
        // Six characters hold the method and the page, "GET /a", and leave out what follows.
        pages.insert(server.asked.substr(0, 6));
    }
    EXPECT_EQ(pages, (std::set<std::string>{"GET /a", "GET /b"}));
    server.answer = "HTTP/1.1 503 Busy\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
    EXPECT_FALSE(isOnline());
    internet.pages = {"http://127.0.0.1:1/"};
    EXPECT_FALSE(isOnline());
}

}  // namespace game
