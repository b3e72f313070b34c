/*
 * Triggers the bubble's leaving clip, and offers Gone as an operation to switch it off.
 */
#include "game/waiting/home/EmotionController.h"

namespace game {

DESCRIBE(EmotionController) {
    AUTHORED(myAnimator);
    OPERATIONS(SetDisAppear, Gone);
}

void EmotionController::SetDisAppear() {
    if (IsActive()) myAnimator->Trigger("DisAppear");
}

}  // namespace game
