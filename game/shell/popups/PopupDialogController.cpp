#include "game/shell/popups/PopupDialogController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(PopupDialogController) { AUTHORED(title, titleText, message, submit, cancel, x, outside); }

void PopupDialogController::OnCreated() {
    submit->tapped.Add(this, &PopupDialogController::Submit);
    cancel->tapped.Add(this, &PopupDialogController::Cancel);
    x->tapped.Add(this, &PopupDialogController::X);
    outside->tapped.Add(this, [this] {
        if (dialog.hasX && !dialog.hasCancel) X();
    });
}

void PopupDialogController::Init(Dialog shown) {
    dialog = std::move(shown);
    if (dialog.xCancels) dialog.onX = dialog.onCancel;
    dialog.hasX = dialog.hasX || dialog.xCancels || dialog.onX;
    title->SetActive(!dialog.title.empty());
    titleText->SetText(dialog.title);
    message->SetText(dialog.message);
    SetButton(*submit, dialog.submit, "UI/Yes");
    SetButton(*cancel, dialog.cancel, "UI/No");
    x->GetObject().SetActive(dialog.hasX);
    submit->GetObject().SetActive(dialog.hasSubmit);
    cancel->GetObject().SetActive(dialog.hasCancel);
    AudioManager::PlaySound("popupMessage");
    if (dialog.liveMessage) StartRoutine(ShowLiveMessage());
}

// Where there is a choice to make, the back key does not make it.
void PopupDialogController::OnBackKey() {
    if (dialog.hasX && !dialog.hasCancel) Cancel();
}

Routine PopupDialogController::ShowLiveMessage() {
    while (true) {
        message->SetText(dialog.liveMessage());
        co_await Seconds(dialog.liveInterval);
    }
}

void PopupDialogController::Submit() {
    const bool isDone = static_cast<bool>(dialog.onSubmit);
    Answer(dialog.onSubmit, !dialog.staysOpen);
    if (isDone) PopupManager::Instance().onAgreed();
}
void PopupDialogController::Cancel() { Answer(dialog.onCancel, !dialog.staysOpen); }
void PopupDialogController::X() { Answer(dialog.onX, true); }

void PopupDialogController::OnReturned() {
    IPopupController::OnReturned();
    dialog = {};
}

}  // namespace game
