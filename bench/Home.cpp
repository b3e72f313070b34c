/*
 * Points the data folder into the temporary directory before the application is made, then loads
 * the main menu and runs 120 frames, so that its opening is not measured.
 */
#include "bench/Home.h"

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/scene/Scenes.h"
#include "game/app/ApplicationManager.h"
#include "game/core/Names.h"

namespace bench {

using namespace engine;

std::shared_ptr<World> OpenHome() {
    DataFolder::Use((std::filesystem::temp_directory_path() / "vantaril-bench").string());
    auto world = std::make_shared<World>();
    game::ApplicationManager::Instance();
    Scenes::Current().Load(game::SceneName::mainMenu);
    for (int i = 0; i < 120; ++i) world->Frame();
    return world;
}

}  // namespace bench
