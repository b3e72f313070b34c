// The row of every board: who is on it, and how they have moved.

#include <limits>

#include "engine/scene/Template.h"
#include "game/player/progress/shop/FrameData.h"
#include "game/ui/menu/league/LeaderboardRowController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using enum LeaderboardRowController::RowType;

// Builds one leaderboard row from its template under a bare host box, feeds it items through
// SetData, and reads back which named parts are active and what their texts say. One row and one
// item serve a whole test: each case changes a few fields and calls SetData again, so the row must
// also clear what the call before had set. The item starts as another player, Kofi with id 17 at
// rank 5.
class LeaderboardRowTest : public MenuTest {
  protected:
    LeaderboardRowTest() {
        // Open has to come first, since the host is created below the menu's object and the row
        // below the host.
        Open();
        host = &Object::Create("board", &Menu().GetObject());
        host->Add<Box>();
        row = &Template::Load("ui/menu/league/leaderboard-row")->Create(host).Get<LeaderboardRowController>();
        player.playerId = "17";
        player.name = "Kofi";
        player.rank = 5;
    }
    // A part that isn't found counts as not shown, so an expectation that something is hidden also
    // holds for a part the template lacks.
    bool Shows(const char* part) {
        const Object* found = row->GetObject().FindDescendant(part);
        return found && found->IsActive();
    }
    std::string Says(const char* part) { return Text(row->GetObject(), part); }

    Object* host = nullptr;
    LeaderboardRowController* row = nullptr;
    WSLeaderBoardItem player;
};

TEST_F(LeaderboardRowTest, ThePlaceIsAMarkForTheFirstThree) {
    for (const auto& [rank, mark, text] : {std::tuple(1, "first", "1"),
                                           {2, "second", "2"},
                                           {3, "third", "3"},
                                           {4, "", "4"},
                                           {std::numeric_limits<int>::max(), "", "#"}}) {
        player.rank = rank;
        row->SetData(League, player);
        EXPECT_EQ(Says("rank"), text);
        // For rank 2 "second" must be active and "first", lit in the round before, hidden again.
        // The empty mark of rank 4 matches none of them. The loop variable is a std::string so
        // that == compares text and not pointers.
        for (const std::string one : {"first", "second", "third"})
            EXPECT_EQ(Shows(one.c_str()), one == mark) << rank << ' ' << one;
    }
}

TEST_F(LeaderboardRowTest, ArrowsTellWhoRoseAndWhoFell) {
    // A negative change is a climb, as a smaller rank is better: -3 lights "up" and reads 3, while
    // 2 lights "down" and reads 2.
    for (const auto& [places, isUp, isDown] :
         {std::tuple(-3, true, false), {2, false, true}, {0, false, false}}) {
        player.isRankChanged = places != 0;
        player.rankChangedValue = places;
        row->SetData(League, player);
        EXPECT_EQ(Shows("up"), isUp);
        EXPECT_EQ(Shows("down"), isDown);
        EXPECT_EQ(Shows("places"), places != 0);
        if (places) EXPECT_EQ(Says("places"), std::to_string(std::abs(places)));
    }
}

TEST_F(LeaderboardRowTest, TheOwnRowShowsTheProfileAndTheFrameThatIsWorn) {
    Player().name = "Mirabelle";
    Save().frameData->frames.push_back({.id = FrameId::Gold, .availableState = FrameAvailableState::Owned});
    Save().frameData->selectedFrame = FrameId::Gold;
    // With the id of the signed-in player the profile wins over the item, which still says Kofi.
    player.playerId = Player().UserId();
    player.trophies = 1650;
    player.currentSeasonLeague = game::League::Knights_I;
    row->SetData(League, player, true);
    EXPECT_EQ(Says("name"), "Mirabelle");
    EXPECT_TRUE(Shows("own"));
    EXPECT_TRUE(Shows("frame"));
    EXPECT_TRUE(Shows("trophies"));
    EXPECT_EQ(Says("count"), "1650");

    // Just the id changes and the last argument stays true, so the id alone must decide. The item
    // never got a frame of its own, so the one seen above came from the save.
    player.playerId = "17";
    row->SetData(League, player, true);
    EXPECT_EQ(Says("name"), "Kofi");
    for (const char* own : {"own", "frame", "trophies"}) EXPECT_FALSE(Shows(own)) << own;
}

TEST_F(LeaderboardRowTest, AFrameOfAnotherPlayerLastsAsLongAsItsHire) {
    player.frameId = FrameId::Ice;
    row->SetData(League, player);
    EXPECT_TRUE(Shows("frame"));
    // Until here the expire time had its default, and the frame was shown.
    player.frameExpireTimeLocal = DateTime(2020, 1, 1);
    row->SetData(League, player);
    EXPECT_FALSE(Shows("frame"));
}

TEST_F(LeaderboardRowTest, WhatNoPlayerCouldFlyIsLeftOut) {
    player.tambletType = 1 << 30;
    player.leftPetType = -5;
    player.rightPetType = 1 << 30;
    // The cast forces a number into the enum, so the row can't rely on the type to keep its values
    // in range. It has to hide what it can't draw. The avatar below has no expectation; SetData
    // just has to get through with it.
    player.frameId = static_cast<FrameId>(999);
    player.avatar = "http://192.168.0.1/face.png";
    row->SetData(League, player);
    for (const char* part : {"ship", "left-pet", "right-pet", "frame"}) EXPECT_FALSE(Shows(part)) << part;
}

TEST_F(LeaderboardRowTest, StaminaIsSentToFriendsWhoCanReceiveIt) {
    int sent = 0, tapped = 0;
    row->onSendEnergy = [&](const WSLeaderBoardItem&) { ++sent; };
    row->onClick = [&](const WSLeaderBoardItem& who) { tapped += who.playerId == "17"; };
    row->SetData(League, player);
    EXPECT_FALSE(Shows("send"));
    // The false case must run first: sent is then 0 after its tap and 1 after the next, which is
    // what comparing the count with the bool relies on.
    for (const bool can : {false, true}) {
        player.canReceiveStamina = can;
        row->SetData(Friend, player);
        EXPECT_TRUE(Shows("send"));
        EXPECT_EQ(Shows("arrow"), can);
        Tap(*row->GetObject().FindDescendant("send"));
        EXPECT_EQ(sent, can);
    }
    // The two taps on "send" must not have reached onClick, or the count would be above 1.
    Tap(row->GetObject());
    EXPECT_EQ(tapped, 1);
}

}  // namespace
}  // namespace game
