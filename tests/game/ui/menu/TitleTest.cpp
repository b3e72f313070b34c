// The title before the first run.

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetData.h"

namespace game {

// Empties the save folder and visits the login scene twice in one world: the first visit must
// bring two different pets, one current on each side, and the second must bring none.
TEST(TitleTest, NewPlayersAreJoinedByTwoPetsOnce) {
    const std::string folder = testing::TempDir() + "title";
    std::filesystem::remove_all(folder);
    DataFolder::Use(folder);
    World world;
    const auto visit = [&world]() -> PetData& {
        Scenes::Current().Load(SceneName::login);
        for (int i = 0; i < 120; ++i) world.Frame(false);
        return *DataManager::Instance().petData;
    };
    PetData& pets = visit();
    ASSERT_EQ(pets.listPetDetail.size(), 2u);
    EXPECT_EQ(pets.GetLeftPetDetail(0), pets.CurrentPetOnLeftDetail());
    EXPECT_EQ(pets.GetRightPetDetail(0), pets.CurrentPetOnRightDetail());
    EXPECT_NE(pets.CurrentPetOnLeftDetail(), pets.CurrentPetOnRightDetail());

    pets.listPetDetail.clear();  // sold
    // The list is empty again, as for a new player, so having no pets must not be enough to
    // receive them.
    EXPECT_TRUE(visit().listPetDetail.empty());
}

}  // namespace game
