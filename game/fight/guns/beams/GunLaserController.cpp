/*
 * Fires one beam that lasts until canShot is cleared: it gathers, arms the pulses of its template,
 * waits, and disarms them again. Stopping ends that routine midway, so SetUpStopShot puts the beam
 * out itself.
 */
#include "game/fight/guns/beams/GunLaserController.h"

#include "game/fight/guns/beams/PulseAmmoController.h"

namespace game {

DESCRIBE(GunLaserController) {
    AUTHORED(animator);
    OPERATIONS(SetUpStopShot, SetUpStopShotNow);
}

void GunLaserController::OnCreated() {
    GetObject().ForEachBelow<PulseAmmoController>(
        [this](PulseAmmoController& pulse) { listBullets.push_back(&pulse); });
}

Routine GunLaserController::Shoot() {
    for (;; co_await NextFrame()) {
        // Goes to the wait in the loop's head, so a paused gun looks again next frame.
        if (!canShot) continue;
        animator->Play("Gather");
        co_await RealSeconds(0.5f);
        // It may have been paused while it gathered.
        if (canShot) {
            PlaySfxShot();
            animator->Play("Beam");
            for (const auto& pulse : listBullets) pulse->Arm(*this);
        }
        while (canShot) co_await NextFrame();
        PutOut("Fade");
    }
}

void GunLaserController::SetUpStopShot() {
    // Read before the base clears it, so a gun that wasn't firing doesn't fade.
    const bool burns = state == State::shot;
    IGunController::SetUpStopShot();
    if (burns) PutOut("Fade");
}

void GunLaserController::SetUpStopShotNow() {
    IGunController::SetUpStopShot();
    PutOut("Off");
}

void GunLaserController::PutOut(Symbol clip) {
    for (const auto& pulse : listBullets)
        if (pulse) pulse->Disarm();
    if (animator) animator->Play(clip);
}

void GunLaserController::SetInfoAgain() {
    for (const auto& pulse : listBullets) pulse->Refill(*this);
}

void GunLaserController::ResetData() {
    SetUpStopShotNow();
    IGunController::ResetData();
}

}  // namespace game
