// What the home page shows, where it leads, and what waits there.

#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/net/WSHomeScreenResponse.h"
#include "game/progress/DailyRewards.h"
#include "game/progress/MailBoxData.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/progress/shop/LuckyWheelData.h"
#include "game/save/InventoryData.h"
#include "game/save/MountData.h"
#include "game/save/PetData.h"
#include "game/ui/cards/ModelLook.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

int visits;
Routine CountVisit() {
    ++visits;
    co_await Seconds(0.3);
}

class HomeTest : public MenuTest {
  protected:
    HomeTest() { visits = 0; }
    static HomePanelController& Home() { return *HomePanelController::Instance(); }
    static bool IsSomebodyAt(const char* squad, const char* place) {
        return !Element(squad).FindDescendant(place)->Get<ModelLook>().IsEmpty();
    }
};

// ---- who flies

TEST_F(HomeTest, ShowsTheSquadsThatThePlayerHas) {
    MountData& ships = *Save().mountData;
    PetData& pets = *Save().petData;
    pets.currentIdCreated = 1;  // so nobody joins
    ships.GetShipFormation(1)->hasSummoned = false;
    Open();
    EXPECT_TRUE(IsSomebodyAt("squad-1", "ship"));
    EXPECT_FALSE(IsSomebodyAt("squad-1", "left-pet"));
    EXPECT_FALSE(IsSomebodyAt("squad-2", "ship")) << "it is in the formation, but not summoned";
    EXPECT_EQ(Text(Element("plate"), "text-name"), ships.CurrentMountDetail()->Info()->MountName());

    ships.GetShipFormation(1)->ForcedSummon();
    pets.leftPetDetails[0] = pets.AddNewPet(PetType::Pet_00)->id;
    Home().InitTeamInfo();
    EXPECT_TRUE(IsSomebodyAt("squad-1", "left-pet"));
    EXPECT_TRUE(IsSomebodyAt("squad-2", "ship"));
}

// ---- battle

TEST_F(HomeTest, WhoLeavesTheChooserForTheShipsComesBackToIt) {
    const MenuPanel ships(MenuPanel::Ships, CountVisit), pets(MenuPanel::Pets, CountVisit);
    Open();
    Tap(Element("btn-story-mode"));
    BattleController& battles = *Home().battleController;
    EXPECT_TRUE(battles.IsShown());
    EXPECT_FALSE(Element("content").IsActive());
    battles.LeaveFor(MenuPanel::Ships);
    Pass(0.4);
    EXPECT_EQ(visits, 1);
    EXPECT_FALSE(battles.IsShown());
    Pass(0.5);
    EXPECT_TRUE(battles.IsShown());

    battles.LeaveFor(MenuPanel::Pets);
    Pass(1);
    EXPECT_EQ(visits, 2);
    EXPECT_FALSE(battles.IsShown());
    EXPECT_TRUE(Element("content").IsActive());
    EXPECT_TRUE(Menu().IsVisible());
}

}  // namespace
}  // namespace game
