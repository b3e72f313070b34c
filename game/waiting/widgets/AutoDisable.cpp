/*
 * Starts one countdown that switches the object off; a time of zero or less starts none.
 */
#include "game/waiting/widgets/AutoDisable.h"

namespace game {

DESCRIBE(AutoDisable) {
    AUTHORED(time);
    OPERATIONS(SetInactiveSelf, DestroyEvent);
}

void AutoDisable::OnStarted() {
    if (time > 0) After(time, [this] { SetInactiveSelf(); });
}

}  // namespace game
