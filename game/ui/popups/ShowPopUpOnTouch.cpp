/*
 * Shows a Hint, as a toast or in an info box, when its button is tapped or when a button beside it
 * is tapped while unusable.
 */
#include "game/ui/popups/ShowPopUpOnTouch.h"

#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(ShowPopUpOnTouch) { AUTHORED(hint); }
DESCRIBE(ShowPopUpIfButtonIsDisable) { AUTHORED(hint); }

// Text that is no known term is shown as it stands.
static std::string TextOf(const Term& term) {
    return Texts::Has(term.text) ? Texts::Of(term.text) : term.text;
}

void Hint::Show() const {
    if (message.text.empty()) return;
    if (type == PopUpType::Toast)
        PopupManager::Instance().CreateToast(TextOf(message));
    else
        PopupManager::Instance().CreatePopupInfo({.name = TextOf(title), .description = TextOf(message)});
}

void ShowPopUpOnTouch::Tap() {
    // The button's own tap comes first, then the hint.
    Button::Tap();
    hint.Show();
}

void ShowPopUpIfButtonIsDisable::OnCreated() {
    GetObject().Get<Button>().tappedUnusable.Add(this, [this] {
        if (IsEnabled()) hint.Show();
    });
}

}  // namespace game
