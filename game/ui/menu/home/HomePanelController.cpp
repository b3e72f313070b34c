#include "game/ui/menu/home/HomePanelController.h"

#include "game/core/Names.h"
#include "game/core/SceneLoader.h"

namespace game {

DESCRIBE(HomePanelController) {}

static Ref<HomePanelController> instance;

HomePanelController* HomePanelController::Instance() { return instance.Get(); }

void HomePanelController::OnCreated() { instance = this; }

void HomePanelController::PanelWillAppear() {
    MenuPage::PanelWillAppear();
    CalculateNotificationBadge();
    SetEggsData();
    hasAppeared = true;
}

void HomePanelController::InitTeamInfo() {}
void HomePanelController::SetEggsData() {}
void HomePanelController::CalculateNotificationBadge() {}

Notices HomePanelController::CountNotices() {
    return {.red = homeScreenResponse.newMailCount + homeScreenResponse.unSeenEventCount};
}

void HomePanelController::OnButtonStoryModeClicked() {
    SceneLoader::Instance().LoadLevel(SceneName::gamePlay);
}
void HomePanelController::HideScreenElements() {}
void HomePanelController::ShowScreenElement() {}

}  // namespace game
