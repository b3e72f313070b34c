// The signpost with a player's first missions and achievements.

#include "engine/ui/RowList.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/missions/MissionPlaces.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Drives the signpost through the rows of its list: finishes a mission or an achievement in the
// save, opens the screen, taps a part of a row, and looks at what the player gained and which rows
// are left. Without a tab the screen itself picks where to open, by what can be taken. The last
// test needs no menu and checks which place a type of mission or achievement leads to.
class SignpostTest : public MenuTest {
  protected:
    SignpostTest() {
        Save().missionData->initializedNewMissions = true;
        Open();
        // Popups from the start are closed, as a later test counts the open ones and expects just
        // its own.
        PopupManager::Instance().UnActiveAllPopups();
    }
    void Visit(const char* tab = "") {
        Menu().StartRoutine(Go("Missions", {.tab = tab}));
        Pass(1);
    }
    // Looked up anew at each call, since a claim changes the rows. It needs an open screen and a
    // row at that place, so Visit has to come first.
    static Object& Board(size_t place) {
        return *MenuScreen::Uppermost()->GetObject().FindBelow<RowList>()->RowOf(place);
    }
    static bool IsShown(const char* part, size_t place = 1) {
        return Board(place).FindDescendant(part)->IsActive();
    }
    MissionData& Missions() { return *Save().missionData; }
};

TEST_F(SignpostTest, EachFirstStepPaysRaisesTheLevelAndMakesRoomForTheNext) {
    Save().petData->leftPetDetails = Save().petData->rightPetDetails = {};  // one of the steps asks for a pet
    Missions().LoadStarterMissions();
    // The pointer is kept so that the mission can still be asked after it has left the list.
    const auto first = Missions().currentStarterMissions.at(1);
    first->Complete();
    Save().storyModeData->currentMap = DataManager::endlessUnlockStage;  // from here on they are asked for
    Player().level = 1;
    Player().exp = 0;
    Visit();
    EXPECT_TRUE(IsShown("take")) << "it opens where something can be taken";
    Tap(*Board(1).FindDescendant("take"), 4);
    EXPECT_TRUE(first->isClaimedReward);
    // Level and exp are put into one number because a new level may use up the exp. It starts at 1
    // * 1000 + 0; plain exp or level 2, which gives 2000 at least, both lift it above 1000.
    EXPECT_GT(Player().level * 1000 + Player().exp, 1000);
    // Three again, and the claimed one isn't among them, so another has moved up into its place.
    ASSERT_EQ(Missions().currentStarterMissions.size(), 3u);
    EXPECT_EQ(std::ranges::count(Missions().currentStarterMissions, first), 0);
    EXPECT_FALSE(IsShown("take"));
    EXPECT_TRUE(IsShown("bar", 3));
}

TEST_F(SignpostTest, AnAchievementPaysOnceAndGoesToTheEnd) {
    auto& achievements = Save().achievementData->achievements;
    WSAchievementDetail& last = achievements.back();
    // The last achievement in the save is the one completed, yet it is taken from the first row
    // below: the screen has to put what can be taken on top.
    last.currentValue = last.GetAchievementInfo()->valueTarget;
    const int diamonds = Player().diamond;
    Visit();
    // No time passes after this tap, so the next one lands while the first is still at work. The
    // reward may be paid only once.
    Tap(*Board(0).FindDescendant("take"), 0);
    Tap(*Board(0).FindDescendant("take"), 2);
    EXPECT_EQ(Player().diamond, diamonds + last.GetAchievementInfo()->rewards[0].numberOfRewardItem);
    EXPECT_FALSE(IsShown("take", 0));
}

TEST_F(SignpostTest, ATapLeadsToWhereItCanBeDone) {
    Visit("achievements");
    Tap(*Board(0).FindDescendant("details"));
    ASSERT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
    PopupManager::Instance().UnActiveAllPopups();
    Player().level = 9;
    Save().storyModeData->currentMap = 9;
    Save().needShowEndlessModeTutorial = false;
    Tap(*Board(0).FindDescendant("go"), 2);
    // The tap has to close the signpost itself, so no screen is left above home and its battle
    // panel.
    EXPECT_EQ(MenuScreen::Uppermost(), nullptr);
    EXPECT_TRUE(HomePanelController::Instance()->battleController->IsShown());
}

TEST(MissionPlacesTest, EveryMissionKnowsWhereItIsDone) {
    using enum MissionValueType;
    // The places are std::string so that the check below compares text and not pointers. The types
    // 0 and 82 given as bare numbers have to end at Home.
    const std::pair<MissionValueType, std::string> places[] = {
        {FeedTambletTillUpLevel, "Ships"}, {UpgrageSkillTamblet, "ShipSkills"},
        {BuyInDailyShop, "DailyShop"},     {WatchAd, "CashShop"},
        {KillBoss08Ox, "League"},          {CollectGoldPerSession, "Home"},
        {UseConsumableItem, "Story"},      {BindAccount, "Settings"},
        {MissionValueType{0}, "Home"},     {MissionValueType{82}, "Home"}};
    for (const auto& [type, place] : places) EXPECT_EQ(GetPlaceFromMissionType(type), place);
    EXPECT_STREQ(GetPlaceFromAchievementType(AchievementValueType::KinNaDex), "Kinnadex");
    EXPECT_STREQ(GetPlaceFromAchievementType(AchievementValueType{36}), "Home");
}

}  // namespace
}  // namespace game
