/*
 * Shows a question from a Dialog record and turns the player's taps into the callbacks it carries.
 * Init moves the record into dialog first, because the button handlers, the back key and the live
 * message read it from there later. Submit, Cancel and X each pass their callback to Answer, with
 * a flag that says whether the popup closes. OnReturned empties the record, so that a pooled popup
 * starts without the last question's callbacks.
 */
#include "game/shell/popups/PopupDialogController.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(PopupDialogController) {
    AUTHORED(title, titleText, message, submit, submitLook, word, cost, currency, price, cancel, x, outside);
}

void PopupDialogController::OnCreated() {
    submit->tapped.Add(this, &PopupDialogController::Submit);
    cancel->tapped.Add(this, &PopupDialogController::Cancel);
    x->tapped.Add(this, &PopupDialogController::X);
    outside->tapped.Add(this, [this] {
        // A tap beside the dialog counts as the X only where there is an X and no cancel button.
        if (dialog.hasX && !dialog.hasCancel) X();
    });
}

void PopupDialogController::Init(Dialog shown) {
    dialog = std::move(shown);
    // Replaces an onX that was given as well. It has to come before hasX is worked out, which also
    // looks at onX.
    if (dialog.xCancels) dialog.onX = dialog.onCancel;
    dialog.hasX = dialog.hasX || dialog.xCancels || dialog.onX;
    title->SetActive(!dialog.title.empty());
    titleText->SetText(dialog.title);
    message->SetText(dialog.message);
    SetButton(*submit, dialog.submit, "UI/Yes");
    SetButton(*cancel, dialog.cancel, "UI/No");
    // Both are needed: a currency with a price of 0 still shows the word.
    const bool hasPrice = dialog.currency && dialog.price > 0;
    word->GetObject().SetActive(!hasPrice);
    cost->SetActive(hasPrice);
    currency->Show(dialog.currency);
    price->SetText(Format("{0:N0}", dialog.price));
    submitLook->Show(hasPrice ? "ui/button@rose" : "ui/button");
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
        // The loop has no exit of its own. It must not run on after OnReturned, since an empty
        // std::function throws when called.
        message->SetText(dialog.liveMessage());
        co_await Seconds(dialog.liveInterval);
    }
}

void PopupDialogController::Submit() {
    // Read before Answer, because the record is emptied once the popup returns. Without an
    // onSubmit nobody hears onAgreed.
    const bool isDone = static_cast<bool>(dialog.onSubmit);
    Answer(dialog.onSubmit, !dialog.staysOpen);
    if (isDone) PopupManager::Instance().onAgreed();
}
void PopupDialogController::Cancel() { Answer(dialog.onCancel, !dialog.staysOpen); }
// Closes even where staysOpen keeps the dialog up after the other buttons.
void PopupDialogController::X() { Answer(dialog.onX, true); }

void PopupDialogController::OnReturned() {
    IPopupController::OnReturned();
    // Also destroys what the callbacks captured, such as the answer that Ask waits for.
    dialog = {};
}

}  // namespace game
