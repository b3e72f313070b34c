/*
 * Shows one kind of consumable with its icon and quantity, and passes taps on to onTouch. A
 * disabled item still takes taps, but answers with a toast that tells why.
 */
#include "game/ui/cards/ConsumableItemUIController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(ConsumableItemUIController) { AUTHORED(imgFocus, imgIcon, txtQuantity, myCanvasGroup); }

void ConsumableItemUIController::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, &ConsumableItemUIController::CallEventOnTouch);
}

void ConsumableItemUIController::Init(const ConsumableItemDetail& owned) {
    myDetail = owned;
    const ConsumableItemInfo* info = GetMyInfo();
    // An item without an info shows no picture, but still its quantity.
    imgIcon->Show(info ? info->sprite : nullptr);
    txtQuantity->SetText(std::to_string(myDetail.quantity));
}

void ConsumableItemUIController::SetDisable(const char* why) {
    // Only the pointer is kept and it is read at a later tap, so the text key must live that long.
    whyDisabled = why;
    isDisable = true;
    SetNonFocus();
    myCanvasGroup->opacity = 0.5f;
}

// The focus that SetDisable took away does not come back.
void ConsumableItemUIController::SetEnable() {
    isDisable = false;
    myCanvasGroup->opacity = 1;
}

void ConsumableItemUIController::CallEventOnTouch() {
    if (isDisable) return PopupManager::Instance().CreateToast(Texts::Of(whyDisabled));
    onTouch(*this);
}

}  // namespace game
