/*
 * Shows the dialogue list to its end and then retreats, which reports the finish and returns the
 * object.
 */
#include "game/fight/run/waves/DialogDisplayerController.h"

#include "game/shell/dialogues/DialogueManager.h"

namespace game {

DESCRIBE(DialogDisplayerController) { AUTHORED(dialogue); }

Routine DialogDisplayerController::Speak() {
    co_await DialogueManager::StartShowDialogueList(*dialogue);
    Retreat();
}

void DialogDisplayerController::Retreat() {
    // An inactive one must not report its finish again.
    if (!IsActive()) return;
    onFinished(*this);
    GetObject().Return();
}

}  // namespace game
