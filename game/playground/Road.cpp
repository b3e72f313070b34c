// The road of the story, at once: start it with --scene road, and with --cheat CheatPlayForAMonth to see it
// half travelled.

#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/save/DataManager.h"
#include "game/shell/SceneLoader.h"

namespace game {
namespace {

class RoadHost final : public Component {
    COMPONENT(RoadHost, Component)

  public:
    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        DataManager::Instance().mainMenuDefaultScreen = MainMenuDefaultScene::Story;
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    }
};
DESCRIBE(RoadHost) {}

SCENE(road) { Object::Create("host", &scene).Add<RoadHost>(); }

}  // namespace
}  // namespace game
