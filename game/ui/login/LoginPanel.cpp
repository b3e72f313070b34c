/*
 * Shows the title and the ways into the game. LoginManager lets AnimateTitle land the title and
 * then calls StartShowButtons; after a failed silent login of a new guest it calls
 * StartShowButtons alone. RefreshUI chooses the visible parts from preferences, last login and
 * replaced saves, and may be called at any time, as after a change of language.
 */
#include "game/ui/login/LoginPanel.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/core/Deployment.h"
#include "game/core/Names.h"
#include "game/player/account/ReplacedSaves.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/login/UILanguageController.h"

namespace game {

DESCRIBE(LoginPanel) {
    AUTHORED(title, panelButtons, tapToPlay, loginButtons, languageName, account, guest, buttonPrivacy);
    OPERATIONS(PlaySound);
}

// New players pass by before there is anything to read.
void LoginPanel::OnCreated() {
    title->SetActive(false);
    panelButtons->SetActive(false);
}

void LoginPanel::PlaySound(const std::string& moment) { AudioManager::PlaySound(moment); }

Routine LoginPanel::AnimateTitle() {
    AudioManager::PlayMusic("bgmLogin");
    title->SetActive(true);
    auto& animator = GetObject().Get<Animator>();
    animator.Play("Land");
    co_await animator.Played("Land");
}

void LoginPanel::StartShowButtons() {
    // Comes before the check below, because a failed login may have changed who the player is
    // while the buttons were already there.
    RefreshUI();
    if (panelButtons->IsActive()) return;
    panelButtons->SetActive(true);
    GetObject().Get<Animator>().Play("ShowButtons");
    if (title->IsActive()) return;
    title->SetActive(true);  // of who should have passed by
    GetObject().Get<Animator>().Play("Wait");
}

void LoginPanel::RefreshUI() {
    const bool wasHereBefore = Preferences::Current().Int(Preference::loggedIn) == 1;
    tapToPlay->SetActive(wasHereBefore);
    loginButtons->SetActive(!wasHereBefore);
    const bool isGuest = SocialSignIn::LastLogin() == LoginType::Guest;
    account->SetActive(isGuest);
    // Offered only to somebody who isn't a guest now and has such a save to go back to.
    guest->SetActive(!isGuest && !ReplacedSaves::Find("").empty());
    languageName->SetText(UILanguageController::NameOf(Texts::Language()));
    buttonPrivacy->SetActive(!Deployment::Get().privacyPolicy.empty());
}

}  // namespace game
