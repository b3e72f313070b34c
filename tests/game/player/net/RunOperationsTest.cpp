// Whether a run may begin, and what the service gets ready for it.

#include "game/catalogue/maps/LentShips.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using RunOperationsTest = ProfileTest;

TEST_F(RunOperationsTest, AMapMayLendAShipAsGoodAsTheOwn) {
    // Looks for the first map that lends a ship. The loop has no other end, so the catalogue must
    // hold at least one.
    int map = 0;
    while (LentShip::On(map) == MountType::None) ++map;
    const auto own = Save().mountData->CurrentMountDetail();
    // Changes the save's own ship, so the 7 found on the lent one below can only have been taken
    // from there.
    own->level = 7;
    const auto lent =
        WebserviceHelper::StartGameStoryMode(map, StoryDifficulty::Easy).TakeAnswer().record.lentShip;
    ASSERT_TRUE(lent);
    EXPECT_EQ(lent->level, 7);
    EXPECT_NE(lent->mountType, own->mountType);
    const auto other = WebserviceHelper::StartGameStoryMode(0, StoryDifficulty::Easy).TakeAnswer();
    EXPECT_TRUE(other && !other.record.lentShip) << "this one lends none";
}

TEST_F(RunOperationsTest, ADemoShowsAShipAtItsBest) {
    const auto lent = WebserviceHelper::DemoGameStoryMode(MountType::Tamblet_05).TakeAnswer().record.lentShip;
    ASSERT_TRUE(lent);
    EXPECT_EQ(lent->levelEvolution, MountData::levelEvolutionMax);
    // The level goes by the evolution of the player's current ship, not by the lent ship's, which
    // is at its highest.
    EXPECT_EQ(lent->level, MountData::LevelMax(Save().mountData->CurrentMountDetail()->levelEvolution));
}

TEST_F(RunOperationsTest, WhereThereIsNothingToFlyNothingBegins) {
    const LogCapture log;
    EXPECT_FALSE(WebserviceHelper::StartGameStoryMode(100000, StoryDifficulty::Easy).TakeAnswer());
    // Has to come before TowerOfTrials::Current(): the same call succeeds after it, so asking for
    // the current tower is what brings one about.
    EXPECT_FALSE(WebserviceHelper::StartEventTowerOfTrials("", 0).TakeAnswer()) << "there is no tower yet";
    const auto tower = TowerOfTrials::Current();
    EXPECT_TRUE(WebserviceHelper::StartEventTowerOfTrials("", 0).TakeAnswer());
    // One past the last floor: in a list of 10 maps the indexes end at 9, and floor 10 has no map.
    tower->GoToFloor(static_cast<int>(tower->listMapId.size()));
    EXPECT_FALSE(WebserviceHelper::StartEventTowerOfTrials("", tower->currentMap).TakeAnswer());
}

}  // namespace
}  // namespace game
