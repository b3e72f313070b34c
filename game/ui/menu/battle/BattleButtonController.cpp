/*
 * Turns the lock state of a way into what a tap does and how the button looks. Lock and Unlock set
 * the state, and the tap handler reads it: a toast while it is Normal, onChosen once it is
 * Highlighted.
 */
#include "game/ui/menu/battle/BattleButtonController.h"

#include "engine/motion/Animator.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(BattleButtonController) { AUTHORED(anim, chosen, leadsTo); }

void BattleButtonController::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, [this] {
        if (currentState == State::Normal) return PopupManager::Instance().CreateToast(whatOpensIt);
        if (onChosen) onChosen();
    });
}

void BattleButtonController::Lock(std::string opensIt) {
    whatOpensIt = std::move(opensIt);
    chosen->SetActive(false);
    SetTabState(State::Normal);
}

void BattleButtonController::Unlock(bool isShown) {
    chosen->SetActive(isShown);
    SetTabState(State::Highlighted);
}

void BattleButtonController::SetTabState(State state) {
    currentState = state;
    // A state set while the button is off is only remembered; OnEnabled passes it in again.
    if (IsActive()) anim->Trigger(state == State::Highlighted ? "Highlight" : "Normal");
}

}  // namespace game
