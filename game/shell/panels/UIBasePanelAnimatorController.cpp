/*
 * Takes a panel through its single showing: it unfolds, is folded up by button or back key, and is
 * destroyed. Each way of closing ends in Leave, whether the folding runs to its end, cannot start,
 * or is cut short by switching the panel off.
 */
#include "game/shell/panels/UIBasePanelAnimatorController.h"

#include "engine/ui/Group.h"
#include "game/shell/PressBackKeyController.h"

namespace game {

DESCRIBE(UIBasePanelAnimatorController) {
    AUTHORED(canvasPanelContent, imageBackground, buttonBack);
    OPERATIONS(ButtonCloseOnClick);
}

PanelParts UIBasePanelAnimatorController::Parts() const {
    return {&canvasPanelContent->GetObject(), imageBackground, buttonBack};
}

void UIBasePanelAnimatorController::OnCreated() {
    if (buttonBack) buttonBack->tapped.Add(this, &UIBasePanelAnimatorController::ButtonCloseOnClick);
}

void UIBasePanelAnimatorController::OnNeedShowPanel() {
    GetObject().SetActive(true);
    backKey = BackKey::Does([this] { ButtonCloseOnClick(); });
    canvasPanelContent->opacity = 1;
    StartRoutine(CommonTweenFunction::Show(Parts()));
}

void UIBasePanelAnimatorController::ButtonCloseOnClick() {
    // Button and back key may both ask; only the first counts.
    if (std::exchange(isClosing, true)) return;
    backKey = {};
    if (!StartRoutine(CommonTweenFunction::Hide(Parts(), [this] { Leave(); }))) Leave();  // nobody sees it
}

// What covers the screen meanwhile must not keep it.
void UIBasePanelAnimatorController::OnDisabled() {
    if (isClosing) Leave();
}

void UIBasePanelAnimatorController::Leave() {
    // Destroying may switch the panel off, and OnDisabled then leads here a second time.
    if (GetObject().IsDestroyed()) return;
    GetObject().Destroy();
    // Taken out before it is called, so it is told once.
    if (const auto told = std::exchange(onFinishClosing, {})) told();
}

}  // namespace game
