/*
 * Lets shots bat a sinking bomb upwards, while a skill ends it at once.
 */
#include "game/fight/enemies/free/BombController.h"

#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

DESCRIBE(BombController) { AUTHORED(knockBackMagnitudeOnHit); }

void BombController::OnFrame() {
    FallingMonsterController::OnFrame();
    canBeDamaged = CanBeHarmed() && !IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera);
}

void BombController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    if (!CanBeHarmed() || !canBeDamaged) return;
    if (shot.style == IBulletInfo::BulletStyle::skill) return SetUpDie();
    // The base may push it through SetUpKnockBack while handling the shot; then the bomb's own
    // push is left out.
    wasPushed = false;
    FallingMonsterController::SetUpHit(shot, posOfHit);
    if (state == State::attack && !wasPushed) SetUpKnockBack(1, {0, knockBackMagnitudeOnHit});
}

void BombController::SetUpKnockBack(float time, Vec2 by) {
    if (!CanBeHarmed() || time <= 0) return;
    wasPushed = true;
    // Replaces the speed and drops any sideways part: 3 units in 1 second give 3 upwards.
    velocity = {0, by.y / time};
}

}  // namespace game
