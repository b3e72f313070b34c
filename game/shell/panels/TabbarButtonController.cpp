/*
 * Turns the state of a tab into one of two clips and its share of the row into a flexible width.
 */
#include "game/shell/panels/TabbarButtonController.h"

#include "engine/motion/Animator.h"
#include "engine/ui/LayoutGroups.h"

namespace game {

DESCRIBE(TabbarButtonController) { AUTHORED(anim); }

static Symbol ClipOf(TabbarButtonController::TabBarButtonState state) {
    return state == TabbarButtonController::TabBarButtonState::Highlighted ? "Highlight" : "Normal";
}

void TabbarButtonController::SetTabState(TabBarButtonState state) {
    // The same state again does not start the clip anew.
    if (std::exchange(currentState, state) != state && anim) anim->Trigger(ClipOf(state));
}

// The menu comes back as it was left.
void TabbarButtonController::OnEnabled() {
    Button::OnEnabled();
    if (anim) anim->Play(ClipOf(currentState), 1);
}

void TabbarButtonController::SetWidth(float share) {
    auto& item = GetObject().Get<LayoutItem>();
    // Called in each frame by the tab bar; the layout hears of it only when the width is another.
    if (std::exchange(item.flexible.x, share) != share) item.Changed();
}

}  // namespace game
