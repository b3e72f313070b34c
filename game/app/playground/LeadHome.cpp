/*
 * Leads from a small scene to the main menu while a routine given by the scene runs alongside.
 * LeadHome hands the routine to a helper component, which makes sure of the save, starts the
 * routine and then loads the menu. Such a routine can await AtHome.
 */
#include "game/app/playground/LeadHome.h"

#include "game/core/Names.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"

namespace game {

class LeadsHome final : public Component {
    COMPONENT(LeadsHome, Component)

  public:
    Routine (*begin)() = nullptr;

    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        // Run by the world and not by this component, so it isn't tied to an object of the scene
        // being left.
        World::Current().routines.Start(begin());
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    }
};
DESCRIBE(LeadsHome) {}

void LeadHome(Object& scene, Routine (*begin)()) {
    Object::Create("host", &scene).Add<LeadsHome>().begin = begin;
}

void ComeBackFrom(GamePlayMode mode) {
    auto& last = Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
    last->mode = mode;
    last->isShown = true;
    last->next = Next::WhereBegun;
}

Routine AtHome() {
    co_await Until([] {
        const auto* menu = MainMenuScreenController::Instance();
        return menu && menu->canShowScene;
    });
    co_await Seconds(1);
}

}  // namespace game
