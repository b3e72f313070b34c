/*
 * Shows a notice with one button and runs a callback when it is submitted. Init stores the
 * callback, Submit hands it on, and OnReturned drops it if the notice was closed without an
 * answer.
 */
#include "game/shell/popups/PopupMessageController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(PopupMessageController) { AUTHORED(title, titleText, message, submit); }

void PopupMessageController::OnCreated() { submit->tapped.Add(this, &PopupMessageController::Submit); }

void PopupMessageController::Init(std::string titled, std::string messageText, std::string button,
                                  std::function<void()> onSubmit) {
    title->SetActive(!titled.empty());
    titleText->SetText(std::move(titled));
    message->SetText(std::move(messageText));
    SetButton(*submit, button, "UI/Ok");
    submitted = std::move(onSubmit);
    AudioManager::PlaySound("popupMessage");
}

// The callback is moved out first, so a second tap while the popup leaves finds nothing to run.
void PopupMessageController::Submit() { Answer(std::exchange(submitted, {}), true); }

void PopupMessageController::OnReturned() {
    IPopupController::OnReturned();
    submitted = {};
}

}  // namespace game
