/*
 * Invites a guest who never changed their name to choose one or to sign in, at most once as long
 * as the preference is kept. A button only notes the choice and closes the popup; the routine that
 * waits for the closing then opens what was chosen, so the two popups follow each other.
 */
#include "game/ui/menu/settings/UIPopupChangeNameInviteController.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Button.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/login/PopupLoginController.h"
#include "game/ui/menu/settings/UIChangeNameController.h"

namespace game {

DESCRIBE(UIPopupChangeNameInviteController) { AUTHORED(changeName, login); }

static constexpr const char* wasInvited = "firstTimeLeagueUp";

static bool IsDue() {
    return Player().changeNameCount == 0 && SocialSignIn::LastLogin() == LoginType::Guest &&
           Preferences::Current().Int(wasInvited) == 0;
}

Routine UIPopupChangeNameInviteController::ShowIfDue() {
    if (!IsDue()) co_return;
    // Marked before the popup opens, so an invitation that is broken off isn't repeated either.
    Preferences::Current().Set(wasInvited, 1);
    auto& invitation =
        PopupManager::Instance().Open<UIPopupChangeNameInviteController>("ui/menu/settings/name-invite");
    // The popup may be gone once it has closed, so it is tested before its choice is read; a
    // missing one counts as neither.
    const Spawned<UIPopupChangeNameInviteController> shown = &invitation;
    co_await invitation.UntilClosed();
    const Choice chosen = shown ? shown->choice : Choice::Neither;
    if (chosen == Choice::Name) co_await UIChangeNameController::Open().UntilClosed();
    if (chosen == Choice::Account) co_await PopupLoginController::Open().UntilClosed();
}

void UIPopupChangeNameInviteController::OnCreated() {
    for (const auto& [button, means] : {std::pair(changeName, Choice::Name), {login, Choice::Account}})
        button->tapped.Add(this, [this, means] {
            // The first tap decides: a tap on the other button during the closing changes nothing.
            if (IsClosing()) return;
            choice = means;
            Close();
        });
}

void UIPopupChangeNameInviteController::OnEnabled() {
    IPopupController::OnEnabled();
    choice = Choice::Neither;
}

}  // namespace game
