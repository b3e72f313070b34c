// Whether a run may begin, and what the service gets ready for it.

#include "game/catalogue/maps/LentShips.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/StoryModeData.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/save/ships/MountData.h"
#include "tests/game/save/ProfileTest.h"

namespace game {
namespace {

class RunOperationsTest : public ProfileTest {
  protected:
    const std::shared_ptr<MountDetail>& Lent() { return Save().mountData->borrowedMount; }
};

TEST_F(RunOperationsTest, AMapMayLendAShipAsGoodAsTheOwn) {
    // The search has no upper end, so it relies on some map lending a ship. Map 0 is not that one:
    // the last two checks start it and find nothing lent.
    int map = 0;
    while (LentShip::On(map) == MountType::None) ++map;
    const auto own = Save().mountData->CurrentMountDetail();
    // Set before the start, because the lent ship gets its level from the current one when the run
    // begins.
    own->level = 7;
    EXPECT_TRUE(WebserviceHelper::StartGameStoryMode(map, StoryDifficulty::Easy).TakeAnswer());
    ASSERT_TRUE(Lent());
    EXPECT_EQ(Lent()->level, 7);
    EXPECT_NE(Lent()->mountType, own->mountType);
    EXPECT_TRUE(WebserviceHelper::StartGameStoryMode(0, StoryDifficulty::Easy).TakeAnswer());
    EXPECT_FALSE(Lent()) << "this one lends none";
}

TEST_F(RunOperationsTest, ADemoShowsAShipAtItsBest) {
    EXPECT_TRUE(WebserviceHelper::DemoGameStoryMode(MountType::Tamblet_05).TakeAnswer());
    ASSERT_TRUE(Lent());
    EXPECT_EQ(Lent()->levelEvolution, MountData::levelEvolutionMax);
    // The limit of the level comes from the evolution of the player's current ship, not from that
    // of the lent one, which is at its maximum.
    EXPECT_EQ(Lent()->level, MountData::LevelMax(Save().mountData->CurrentMountDetail()->levelEvolution));
}

TEST_F(RunOperationsTest, WhereThereIsNothingToFlyNothingBegins) {
    const LogCapture log;
    EXPECT_FALSE(WebserviceHelper::StartGameStoryMode(100000, StoryDifficulty::Easy).TakeAnswer());
    EXPECT_FALSE(WebserviceHelper::StartEventTowerOfTrials("", 0).TakeAnswer()) << "there is no tower yet";
    // The same call fails before this line and succeeds after it: asking for the current tower
    // brings one about.
    const auto tower = DungeonEvent_04_Data::Current();
    EXPECT_TRUE(WebserviceHelper::StartEventTowerOfTrials("", 0).TakeAnswer());
    // The size of the list is one past its last index, so this floor has no map.
    tower->GoToFloor(static_cast<int>(tower->listMapId.size()));
    EXPECT_FALSE(WebserviceHelper::StartEventTowerOfTrials("", tower->currentMap).TakeAnswer());
}

}  // namespace
}  // namespace game
