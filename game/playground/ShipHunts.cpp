// The older treasure hunt, to which nothing in the menu leads: start it with --scene shiphunts, and with
// --cheat CheatPlayForAMonth to have ships that can go.

#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/save/DataManager.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace game {
namespace {

Routine Visit() {
    co_await Until([] {
        const auto* menu = MainMenuScreenController::Instance();
        return menu && menu->canShowScene;
    });
    co_await Seconds(1);
    co_await MenuScreen::Visit("ui/menu/shiphunts/page");
}

class ShipHuntsHost final : public Component {
    COMPONENT(ShipHuntsHost, Component)

  public:
    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
        World::Current().routines.Start(Visit());
    }
};
DESCRIBE(ShipHuntsHost) {}

SCENE(shiphunts) { Object::Create("host", &scene).Add<ShipHuntsHost>(); }

}  // namespace
}  // namespace game
