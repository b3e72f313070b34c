/*
 * Switches a tab button between its two looks and sets its flexible width, acting only on a
 * change.
 */
#include "game/ui/framework/TabbarButtonController.h"

#include "engine/motion/Animator.h"
#include "engine/ui/LayoutGroups.h"

namespace game {

DESCRIBE(TabbarButtonController) { AUTHORED(anim); }

void TabbarButtonController::SetTabState(TabBarButtonState state) {
    // The state is kept even without an animator; repeating it doesn't trigger again.
    if (std::exchange(currentState, state) == state || !anim) return;
    anim->Trigger(state == TabBarButtonState::Highlighted ? "Highlight" : "Normal");
}

void TabbarButtonController::SetWidth(float share) {
    auto& item = GetObject().Get<LayoutItem>();
    if (std::exchange(item.flexible.x, share) != share) item.Changed();
}

}  // namespace game
