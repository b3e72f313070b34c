/*
 * Guards the deletion with a typed word and then a question, and only then starts to delete. The
 * cloud copy goes first and the account second, each step waiting for the one before to succeed.
 * After both, a message is shown whose callback leads back to the login.
 */
#include "game/ui/menu/settings/UIDeleteAccountController.h"

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/player/account/CloudSave.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(UIDeleteAccountController) { AUTHORED(inputCommand, submit); }

void UIDeleteAccountController::Open() {
    PopupManager::Instance().Open<UIDeleteAccountController>("ui/menu/settings/delete");
}

void UIDeleteAccountController::OnCreated() {
    submit->tapped.Add(this, [this] {
        // A deletion that is waiting for an answer or for the server is not started again by
        // another tap.
        if (!deleting) deleting = StartRoutine(DeleteAccount());
    });
}

void UIDeleteAccountController::OnEnabled() {
    IPopupController::OnEnabled();
    inputCommand->SetSilently("");
}

Routine UIDeleteAccountController::DeleteAccount() {
    PopupManager& popups = PopupManager::Instance();
    // Upper and lower case don't matter, so "Delete" and "DELETE" pass, but nothing is trimmed:
    // "delete" with a blank after it gets the warning.
    if (ToLower(inputCommand->Text()) != "delete")
        co_return popups.CreatePopupMessage(Texts::Of("UI/Warning"), Texts::Of("Setting/TypeDeleteWarning"));
    const bool isSure = co_await popups.Ask({.title = Texts::Of("Setting/AreYouSure"),
                                             .message = Texts::Of("Setting/DeleteAccountCantRecover"),
                                             .submit = Texts::Of("UI/Delete"),
                                             .cancel = Texts::Of("UI/Cancel")});
    if (!isSure) co_return;

    // The copy first: while the player is signed in, and nothing is lost should that fail.
    const bool isCopyGone = co_await CloudSave::Current().Delete();
    // Ends before the account is touched, so the player can try again.
    if (!isCopyGone) co_return;
    const auto reply = co_await WebserviceHelper::DeleteAccount();
    // By now the cloud copy is already gone; the player sees the error and stays where they are.
    if (!reply) co_return reply.Error().Show();
    popups.CreatePopupMessage(Texts::Of("Setting/AccountDeleted"), Texts::Of("Setting/YouWillMove"), {},
                              [] { SceneLoader::Instance().BackToSceneLogin(); });
}

}  // namespace game
