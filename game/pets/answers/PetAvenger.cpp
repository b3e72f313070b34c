/*
 * Answers the death of enemies with its gun, one round at a time. A death during a round or the
 * delay after it is dropped, not saved up for later.
 */
#include "game/pets/answers/PetAvenger.h"

namespace game {

DESCRIBE(PetAvenger) { AUTHORED(timeDelayToNextShot); }

bool PetAvenger::IsBusy() const { return actionShot || Gun()->state == IGunController::State::shot; }

void PetAvenger::SetCountEnemiesDie() {
    if (IsFlying() && !IsBusy()) Answer();
}

Routine PetAvenger::DoActionShot() {
    Gun()->SetUpShot();
    if (timeDelayToNextShot > 0) Show("Hide");
    while (Gun()->state == IGunController::State::shot) co_await NextStep();
    OnShotOver();
    if (timeDelayToNextShot <= 0) co_return;
    co_await Seconds(timeDelayToNextShot);
    Show("Show");
    // With a delay of 2, the routine ends 2.5 seconds after the gun has finished.
    co_await Seconds(0.5);
}

void PetAvenger::Show(Symbol clip) { animator->Play(clip); }

void PetAvenger::BreakOff() {
    if (!actionShot) return;
    actionShot.Stop();
    // The routine may be stopped between "Hide" and "Show"; without this clip the pet would stay
    // as "Hide" left it.
    Show("Idle");
}

void PetAvenger::PauseAttack() {
    BreakOff();
    Gun()->SetUpStopShot();
}
void PetAvenger::StopAttack() {
    BreakOff();
    IPetController::StopAttack();
}

}  // namespace game
