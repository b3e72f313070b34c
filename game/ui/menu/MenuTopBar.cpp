/*
 * Fills the bar with the player's name and photo and leads its three plus buttons to
 * MainMenuScreenController::OpenCashShop, each with its own resource. RefreshAvatar has to be
 * called for name and photo to appear; OnCreated sets up only the buttons.
 */
#include "game/ui/menu/MenuTopBar.h"

#include "engine/net/Photos.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/ui/menu/MainMenuScreenController.h"

namespace game {

DESCRIBE(MenuTopBar) { AUTHORED(moreStamina, moreGold, moreDiamonds, playerName, avatar); }

void MenuTopBar::OnCreated() {
    using enum PromptForResourceController::ResourceType;
    for (const auto& [button, resource] :
         {std::pair(moreStamina, Wing), {moreGold, Gold}, {moreDiamonds, Diamond}})
        button->tapped.Add(this, [resource] { MainMenuScreenController::OpenCashShop(resource); });
    // Hidden until a first photo has arrived, so a player without one shows no empty frame.
    avatar->GetObject().SetActive(false);
}

void MenuTopBar::RefreshAvatar() {
    const PlayerData& player = *DataManager::Instance().playerData;
    playerName->SetText(player.name);
    Photos::Current().Ask(avatar.Get(), player.avatarUrl, [this](const Picture* photo) {
        if (!photo) return;  // the one before stays
        avatar->Show(photo);
        avatar->GetObject().SetActive(true);
    });
}

}  // namespace game
