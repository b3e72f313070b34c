/*
 * Switches the object on before its clip plays. Hide only starts a clip, leaving the object on
 * until SetDisable, unless there's no animator.
 */
#include "game/fight/team/AuraController.h"

namespace game {

DESCRIBE(AuraController) {
    AUTHORED(animator);
    OPERATIONS(SetDisable);
}

void AuraController::SetVisible() {
    GetObject().SetActive(true);
    if (animator) animator->Play("Show");
}

void AuraController::Hide() {
    if (!IsActive()) return;
    if (!animator) return SetDisable();
    if (!animator->IsPlaying("Hide")) animator->Play("Hide");
}

}  // namespace game
