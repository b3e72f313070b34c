/*
 * Counts hits until they set off Rage, which holds the monster still, fires its gun and waits. The
 * count starts again from 0 after that, or on Install; hits during a rage are not counted.
 */
#include "game/fight/enemies/characters/Grumbler.h"

#include "engine/motion/Smooth.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(Grumbler) {
    AUTHORED(limitToAngry, timeDelayToCalmDown, angryGun);
    OPERATIONS(LetOffSteam);
}

void Grumbler::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    MonsterWithCustomPathController::Install(withHpLevel, withAtkLevel, withIndex);
    currentHit = 0;
}

void Grumbler::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    // Asked before the base handles the hit, so one that lands during the intro doesn't count,
    // even if it changes the state.
    const bool isSeen = state != State::intro;
    MonsterWithCustomPathController::SetUpHit(shot, posOfHit);
    if (isSeen) SetUpAngry();
}

void Grumbler::SetUpAngry() {
    if (!CanBeHarmed() || !canBeDamaged || state == State::retreat || IsAngry()) return;
    // With a limit of 5, four hits are just counted and the fifth starts the rage.
    if (++currentHit < limitToAngry) return;
    rage = Rage();
    StartRoutine(rage);
}

Routine Grumbler::Rage() {
    const Hold still = HoldStill();
    if (!PlayClip("Angry")) LetOffSteam();
    for (float left = timeDelayToCalmDown; left > 0;) {
        co_await NextFrame();
        if (!CanBeHarmed()) co_return;
        if (!IsFreeze()) left -= FrameDelta();
    }
    angryGun->SetUpStopShot();
    currentHit = 0;
    PlayClip("Normal");
}

void Grumbler::LetOffSteam() {
    if (MayShoot()) angryGun->SetUpShot();
}

// It goes at once, whatever it was about to do.
void Grumbler::OnRetreat() {
    MonsterWithCustomPathController::OnRetreat();
    if (!IsAngry()) return;
    rage.Stop();
    PlayClip("Normal");
}

}  // namespace game
