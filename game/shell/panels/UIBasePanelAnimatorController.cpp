#include "game/shell/panels/UIBasePanelAnimatorController.h"

#include "engine/ui/Group.h"
#include "game/shell/PressBackKeyController.h"

namespace game {

DESCRIBE(UIBasePanelAnimatorController) {
    AUTHORED(canvasPanelContent, imageBackground, buttonBack, panelName);
    OPERATIONS(ButtonCloseOnClick);
}

PanelParts UIBasePanelAnimatorController::Parts() const {
    return {&canvasPanelContent->GetObject(), imageBackground, buttonBack};
}

void UIBasePanelAnimatorController::OnCreated() {
    if (buttonBack) buttonBack->tapped.Add(this, &UIBasePanelAnimatorController::ButtonCloseOnClick);
}

void UIBasePanelAnimatorController::OnNeedShowPanel(std::string name) {
    if (!name.empty()) panelName = std::move(name);
    GetObject().SetActive(true);
    PressBackKeyController::Instance().RegisterCallback(this, panelName, [this] { ButtonCloseOnClick(); });
    canvasPanelContent->opacity = 1;
    StartRoutine(CommonTweenFunction::Show(Parts()));
}

void UIBasePanelAnimatorController::ButtonCloseOnClick() {
    if (std::exchange(isClosing, true)) return;
    PressBackKeyController::Instance().RemoveCallback(this, panelName);
    if (!StartRoutine(CommonTweenFunction::Hide(Parts(), [this] { Leave(); }))) Leave();  // nobody sees it
}

// What covers the screen meanwhile must not keep it.
void UIBasePanelAnimatorController::OnDisabled() {
    if (isClosing) Leave();
}

void UIBasePanelAnimatorController::Leave() {
    if (GetObject().IsDestroyed()) return;
    GetObject().Destroy();
    if (const auto told = std::exchange(onFinishClosing, {})) told();
}

}  // namespace game
