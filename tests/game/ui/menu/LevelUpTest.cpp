// A new level of the player: what it brings is given once, and before anybody sees it.

#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Rewards of a new level wait in tmpLevelUpRewards of the save until the menu opens. It then pays
// them out, empties the list and shows one panel. The tests fill that list directly or earn the
// level with experience, and count the open popups to see whether there was a celebration.
class LevelUpTest : public MenuTest {
  protected:
    static size_t Panels() { return PopupManager::Instance().PopupsActive().size(); }
};

TEST_F(LevelUpTest, BringsWhatWasWonInARunOnceAndBeforeItIsSeen) {
    Save().tmpLevelUpRewards = {{ItemID::gold, 500}, {ItemID::diamond, 5}};
    Player().level = 7;
    Player().staminaInfo.stamina = 2;
    // Noted before the menu opens, because opening it is what pays.
    const int gold = Player().gold, diamonds = Player().diamond;
    Open();
    ASSERT_EQ(Panels(), 1u);
    const Object& panel = PopupManager::Instance().PopupsActive()[0]->GetObject();
    EXPECT_EQ(Text(panel, "txt icon new level"), "7");
    // The level was 7 before the menu opened, so the panel works out the one left behind as 7 - 1
    // = 6.
    EXPECT_EQ(Text(panel, "txt current level"), "6");
    EXPECT_EQ(panel.FindDescendant("reward container")->ChildCount(), 2u);
    EXPECT_EQ(Player().gold, gold + 500);
    EXPECT_EQ(Player().diamond, diamonds + 5);
    // Stamina is filled up as well, though it is not among the two rewards listed.
    EXPECT_EQ(Player().staminaInfo.stamina, Player().MaxStamina());

    Pass(2);
    // Read back from disk while the panel is still open. The gold and the emptied list must both
    // be there, or a game that ends now would pay again or not at all at the next start.
    const auto onDisk = DataManager::Load(*Gunzip(*DataFolder::Read("PlayerInfo3.dat")));
    EXPECT_EQ(onDisk->playerData->gold, gold + 500);
    EXPECT_TRUE(onDisk->tmpLevelUpRewards.empty());
    PopupManager::Instance().UnActiveAllPopups();
    Open();
    EXPECT_EQ(Panels(), 0u);
    EXPECT_EQ(Player().gold, gold + 500);
}

TEST_F(LevelUpTest, WaitsForTheMenuWhereverTheExperienceCameFrom) {
    const auto& levels = LevelUpInfo::Instance();
    Player().level = 3;
    ReceiveReward({{ItemID::exp, levels.GetExpForLevel(3)}});
    EXPECT_EQ(Player().level, 4);
    EXPECT_EQ(Save().tmpLevelUpRewards.size(), levels.GenerateLevelUpReward(4, MountType::Tamblet_00).size());
    // Two empty lists would also agree in size, so this makes sure that there is something to wait
    // for.
    EXPECT_FALSE(Save().tmpLevelUpRewards.empty());
    Open();
    EXPECT_EQ(Panels(), 1u);
}

TEST_F(LevelUpTest, IsCelebratedOnceWhicheverPageItWasReachedOn) {
    Player().level = 3;
    Open();
    auto& menu = *MainMenuScreenController::Instance();
    ReceiveReward({{ItemID::exp, LevelUpInfo::Instance().GetExpForLevel(3)}});
    menu.ShowLevelUp();  // as a page above the menu does
    Pass(2);
    ASSERT_EQ(Panels(), 1u);
    PopupManager::Instance().UnActiveAllPopups();
    // The menu appears again as it does when a page above it closes, and must not celebrate the
    // same level twice.
    menu.PanelDidAppear();
    Pass(3);
    EXPECT_EQ(Panels(), 0u);
}

TEST_F(LevelUpTest, OpensTheChestsThatItBrings) {
    Save().tmpLevelUpRewards = {{ItemID::equipmentEgg1, 2}};
    const size_t before = Save().inventoryData->equipments.size();
    Open();
    // Two chests turn into two pieces of equipment as the menu opens, with nobody tapping them.
    EXPECT_EQ(Save().inventoryData->equipments.size(), before + 2);
}

TEST_F(LevelUpTest, WhoCantWaitSeesItFasterAndThenLeaves) {
    Save().tmpLevelUpRewards = {{ItemID::gold, 1}};
    Open(0.1);
    // Goes in steps of a tenth, for three seconds at most, to catch the panel just as it comes up.
    // The first press then falls into its entrance.
    for (int i = 0; i < 30 && Panels() == 0; ++i) Pass(0.1);
    auto& back = PressBackKeyController::Instance();
    back.Press();
    Pass(0.5);
    // The first press hurries the panel along but must not close it. Without this check the count
    // of 0 below could be owed to the wrong press.
    ASSERT_EQ(Panels(), 1u);
    Pass(0.8);
    back.Press();
    Pass(0.5);
    EXPECT_EQ(Panels(), 0u);
    EXPECT_TRUE(back.IsOnHomeScreen());
}

}  // namespace
}  // namespace game
