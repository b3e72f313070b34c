/*
 * Fills the top bar from the player's save and answers the taps on it. Name and face are read anew
 * whenever the bar is enabled and whenever the profile event comes. The name is set right away,
 * while the face follows once its picture has been handed over. The level bar and the button for
 * more stamina each lead to a popup or shop of their own.
 */
#include "game/ui/menu/frame/MenuTopBar.h"

#include "engine/base/Texts.h"
#include "engine/net/Photos.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/Features.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/levels/LevelBarController.h"

namespace game {

DESCRIBE(MenuTopBar) { AUTHORED(moreStamina, playerName, levelBar); }

void MenuTopBar::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnProfileChanged, &MenuTopBar::RefreshAvatar);
    levelBar->GetObject().Get<Button>().tapped.Add(this, &MenuTopBar::ExplainLevel);
    moreStamina->tapped.Add(this, [] { MainMenuScreenController::OpenCashShop(ResourceType::Wing); });
}

// What it is good for, and how to rise.
void MenuTopBar::ExplainLevel() {
    const PlayerData& player = Player();
    const LevelUpInfo& levels = LevelUpInfo::Instance();
    // While the starter missions are closed, the reason for that takes the place of the experience
    // note.
    const std::string closed = Features::WhyClosed(Feature::StarterMissions);
    // What is still missing to the next level: if this one takes 500 and the player has 320, the
    // text gets 180. At the highest level there is nothing to count toward, so it stays empty.
    const std::string next =
        levels.IsLevelMaxed(player.level)
            ? std::string()
            : Texts::Fill("Home/ExpToNextLevel", levels.GetExpForLevel(player.level) - player.exp);
    PopupManager::Instance().CreatePopupInfo({.name = Texts::Fill("Home/PlayerLevel", player.level),
                                              .description = Texts::Of("Home/PlayerLevelHint"),
                                              .note = closed.empty() ? next : closed});
}

void MenuTopBar::RefreshAvatar() {
    const PlayerData& player = Player();
    playerName->SetText(player.name);
    Photos::Current().Ask(this, player.avatarUrl, [this](const Picture* photo) {
        if (photo) levelBar->ShowFace(photo);  // otherwise the one before stays
    });
}

}  // namespace game
