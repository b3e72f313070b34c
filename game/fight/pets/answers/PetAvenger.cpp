#include "game/fight/pets/answers/PetAvenger.h"

#include "engine/motion/Looks.h"

namespace game {

DESCRIBE(PetAvenger) { AUTHORED(timeDelayToNextShot); }

bool PetAvenger::IsBusy() const { return actionShot || Gun()->state == IGunController::State::shot; }

void PetAvenger::SetCountEnemiesDie() {
    if (IsFlying() && !IsBusy()) Answer();
}

Routine PetAvenger::DoActionShot() {
    Gun()->SetUpShot();
    if (timeDelayToNextShot > 0) Show("Hide", 0);
    while (Gun()->state == IGunController::State::shot) co_await NextStep();
    OnShotOver();
    if (timeDelayToNextShot <= 0) co_return;
    co_await Seconds(timeDelayToNextShot);
    Show("Show", 1);
    co_await Seconds(0.5);
}

// What it wears is no part of its figure, and goes with it.
Object* PetAvenger::Worn() const { return GetObject().FindDescendant("regalia"); }

void PetAvenger::Show(Symbol clip, float sizeOfWorn) {
    isAway = sizeOfWorn == 0;
    animator->Play(clip);
    if (Object* worn = Worn())
        ScaleTo(*worn, sizeOfWorn, 0.35f).Ease(sizeOfWorn > 0 ? Ease::OutBack : Ease::InBack);
}

// Its rest may have been cut short already, with all else that it did.
void PetAvenger::BreakOff() {
    if (!actionShot && !isAway) return;
    actionShot.Stop();
    isAway = false;
    animator->Play("Idle");
    if (Object* worn = Worn()) {
        KillTweens(*worn);
        worn->SetLocalScale(1.0f);
    }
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
