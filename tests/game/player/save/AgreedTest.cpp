/*
 * Tests Agreed, which changes the player only once a service has answered. Feed hands it a check,
 * a request and the payment, and each test holds the service's Answer, so it decides when the
 * reply comes. The result is read from the returned Feeding, from meals and from the player's
 * gold.
 */
#include "game/player/save/Agreed.h"

#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

struct Feeding {
    enum class Status { Unknown, Successful, ErrorFromServer, NotEnoughGold };
    Status status{};
    WSError error{};
};

// Something for 10 gold, from a service that takes its time.
struct AgreedTest : ProfileTest {
    using Status = Feeding::Status;
    int meals = 0;

    Request<Feeding> Feed(const Answer<WSReply<>>& service) {
        return Agreed(
            [this] { return Feeding{Player().gold < 10 ? Status::NotEnoughGold : Status::Successful}; }, {},
            [&] { return Request(service); },
            [this](const Feeding&, const auto&) {
                Player().gold -= 10;
                ++meals;
            });
    }
};

TEST_F(AgreedTest, WhatIsAskedForTwiceIsPaidOnceWhenThereIsNoMore) {
    Player().gold = 15;
    const Answer<WSReply<>> first, second;
    const auto fed = Feed(first), fedAgain = Feed(second);
    EXPECT_EQ(Player().gold, 15) << "nobody has agreed yet";
    // The check counts at the time of the reply: the first takes 15 gold down to 5, so the second
    // finds less than 10 and pays nothing.
    for (const auto& service : {first, second}) service(WSBaseDataResponse());
    EXPECT_EQ(fed.TakeAnswer().status, Status::Successful);
    EXPECT_EQ(fedAgain.TakeAnswer().status, Status::NotEnoughGold);
    EXPECT_EQ(meals, 1);
    EXPECT_EQ(Player().gold, 5);
}

TEST_F(AgreedTest, ARefusalChangesNothingAndSaysWhy) {
    Player().gold = 15;
    const Answer<WSReply<>> service;
    const auto fed = Feed(service);
    service(WSError{504});
    const Feeding refused = fed.TakeAnswer();
    EXPECT_EQ(refused.status, Status::ErrorFromServer);
    EXPECT_EQ(refused.error.code, 504);
    EXPECT_EQ(Player().gold, 15);
}

TEST_F(AgreedTest, AnotherPlayerPaysForNothing) {
    Player().gold = 15;
    const Answer<WSReply<>> service;
    const auto fed = Feed(service);
    // The profile is replaced while the request is open. It still gets its answer, but the payment
    // must not run against the new player's gold.
    DataManager::ResetToDefault();
    Player().gold = 15;
    service(WSBaseDataResponse());
    EXPECT_TRUE(fed.IsAnswered());
    EXPECT_EQ(meals, 0);
    EXPECT_EQ(Player().gold, 15);
}

}  // namespace
}  // namespace game
