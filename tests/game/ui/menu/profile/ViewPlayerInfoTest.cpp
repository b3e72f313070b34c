// A player of a board, looked at: what others say about themselves is taken with care.

#include "game/catalogue/offers/VipInfo.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/profile/ViewPlayerInfoController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Shows the popup about a player of a board and reads what its parts say. The menu is opened
// first, since popups need it to stand on. Show returns the latest popup and leaves it open, so
// several can lie on one another in a test. The player's own row is completed from the save, while
// a stranger's row is taken as it came and must be held within what the tables know.
class ViewPlayerInfoTest : public MenuTest {
  protected:
    ViewPlayerInfoTest() { Open(); }
    const Object& Show(const WSLeaderBoardItem& player, bool showCurrentLeague = true) {
        ViewPlayerInfoController::Show(player, showCurrentLeague);
        Pass(0.5);
        return PopupManager::Instance().PopupsActive().back()->GetObject();
    }
    static bool Sees(const Object& popup, const char* what) { return popup.FindDescendant(what)->IsActive(); }
};

TEST_F(ViewPlayerInfoTest, TheOwnRowShowsThePresentTeam) {
    Player().name = "Mira";
    WSLeaderBoardItem me = *GenerateLeaderboardItemOfCurrentUser();
    me.name = "Old name";
    me.score = 12'345;
    const Object& popup = Show(me);
    // The name comes from the save and not from the row, but the score is the row's.
    EXPECT_EQ(Text(popup, "title-text"), "Mira");
    EXPECT_EQ(Text(popup, "txt score"), "12,345");
    EXPECT_TRUE(Sees(popup, "current-season"));
    EXPECT_FALSE(Sees(Show(me, false), "current-season"));
}

TEST_F(ViewPlayerInfoTest, OthersMaySayWhatTheyLike) {
    WSLeaderBoardItem other;
    other.playerId = "7";
    other.name = "<size=200>Zed";
    other.vipLevel = 1'000'000;
    // Kinds and levels far outside the tables, and negative ones below: none may be used as an
    // index.
    other.tambletType = other.leftPetType = other.weaponType = 123'456;
    other.tambletLevelEvolution = other.leftPetLevelEvolution = other.weaponRarity = 1'000'000;
    other.hatType = 100;
    other.hatRarity = -9;
    other.rightPetType = -7;
    other.score = -5;
    const Object& popup = Show(other);
    // A million is brought down to the highest level there is.
    EXPECT_EQ(Text(popup, "txt vip"), std::to_string(VipInfo::Instance().levels.size() - 1));
    // Without tags, the size in the name stays plain text and can't blow up the title.
    EXPECT_FALSE(popup.FindDescendant("title-text")->Get<Label>().tags);
    EXPECT_FALSE(popup.FindDescendant("left-pet-card")->FindDescendant("somebody")->IsActive());
    EXPECT_EQ(Text(popup, "txt id"), "Id: 7") << "nothing has stopped it on the way";
}

TEST_F(ViewPlayerInfoTest, WhoWearsNothingHasASmallerCard) {
    WSLeaderBoardItem other;
    const auto heightOf = [](const Object& popup) {
        return popup.FindDescendant("window")->Get<Box>().Size().y;
    };
    // Measured before the hat is put on, as a second popup follows.
    const float bare = heightOf(Show(other));
    other.hatType = 100;
    EXPECT_GT(heightOf(Show(other)), bare + 100);
}

}  // namespace
}  // namespace game
