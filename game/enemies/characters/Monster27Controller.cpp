/*
 * Counts the hits it takes and flies into a rage when there are enough. Rage holds it in place,
 * plays its clip and, after a delay, stops the gun and starts the count again. The shot comes from
 * LetOffSteam, an operation open to the clip.
 */
#include "game/enemies/characters/Monster27Controller.h"

#include "engine/motion/Smooth.h"
#include "game/guns/base/IGunController.h"

namespace game {

DESCRIBE(Monster27Controller) {
    AUTHORED(limitToAngry, timeDelayToCalmDown, angryGun);
    OPERATIONS(LetOffSteam);
}

void Monster27Controller::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    MonsterWithCustomPathController::Install(withHpLevel, withAtkLevel, withIndex);
    currentHit = 0;
}

void Monster27Controller::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    // Read before the base handles the hit, which may change the state; hits during the intro
    // don't count.
    const bool isSeen = state != State::intro;
    MonsterWithCustomPathController::SetUpHit(shot, posOfHit);
    if (isSeen) SetUpAngry();
}

void Monster27Controller::SetUpAngry() {
    if (!CanBeHarmed() || !canBeDamaged || state == State::retreat || IsAngry()) return;
    // With a limit of 5 the fifth hit sets it off. Hits during a rage have already returned above.
    if (++currentHit < limitToAngry) return;
    rage = Rage();
    StartRoutine(rage);
}

Routine Monster27Controller::Rage() {
    // Lets go however the routine ends, also when it is stopped from outside.
    const Hold still = HoldStill();
    // Without such a clip nothing would call for the shot, so it is fired directly.
    if (!PlayClip("Angry")) LetOffSteam();
    for (float left = timeDelayToCalmDown; left > 0;) {
        co_await NextFrame();
        if (!CanBeHarmed()) co_return;
        // Time spent frozen doesn't calm it down.
        if (!IsFreeze()) left -= FrameDelta();
    }
    angryGun->SetUpStopShot();
    currentHit = 0;
    PlayClip("Normal");
}

void Monster27Controller::LetOffSteam() {
    if (MayShoot()) angryGun->SetUpShot();
}

// It goes at once, whatever it was about to do.
void Monster27Controller::OnRetreat() {
    MonsterWithCustomPathController::OnRetreat();
    if (!IsAngry()) return;
    // A stopped routine never reaches its last lines, so the clip is set back here.
    rage.Stop();
    PlayClip("Normal");
}

}  // namespace game
