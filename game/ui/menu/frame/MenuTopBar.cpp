#include "game/ui/menu/frame/MenuTopBar.h"

#include "engine/net/Photos.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/levels/LevelBarController.h"

namespace game {

DESCRIBE(MenuTopBar) { AUTHORED(moreStamina, playerName, levelBar); }

void MenuTopBar::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnProfileChanged, &MenuTopBar::RefreshAvatar);
    moreStamina->tapped.Add(this, [] { MainMenuScreenController::OpenCashShop(ResourceType::Wing); });
}

void MenuTopBar::RefreshAvatar() {
    const PlayerData& player = *DataManager::Instance().playerData;
    playerName->SetText(player.name);
    Photos::Current().Ask(this, player.avatarUrl, [this](const Picture* photo) {
        if (photo) levelBar->ShowFace(photo);  // otherwise the one before stays
    });
}

}  // namespace game
