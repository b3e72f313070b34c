/*
 * Fires a bullet every timePerHit seconds while the particle stream plays, and rests between
 * bursts. Shoot measures a burst by counting its bullets, and stopping, pausing or resetting the
 * gun switches the stream off as well.
 */
#include "game/fight/guns/contact/SprayGunController.h"

#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(SprayGunController) { AUTHORED(stream, rangeSpray, timeSpray, timePerHit, numShotLoop); }

Routine SprayGunController::Shoot() {
    if (timeSpray == 0) SetUpStopShot();
    for (int bursts = 0, bullets = 0; state == State::shot;) {
        if (!CheckLogicGamePlay::CanAttack(*this) || attackSpeedMultiplier <= 0) {
            // The bullet count is kept here, so a burst that was held up goes on where it stopped.
            Stream(false);
            co_await NextStep();
            continue;
        }
        if (timeSpray > 0 && bullets == 0) callbackStartWaveShot();
        Stream(true);
        FireBullet();
        ++bullets;
        co_await Seconds(timePerHit);
        constexpr float rounding = 1e-3f;
        // With the defaults ten bullets, 0.1 seconds each, fill a burst of 1 second; the tolerance
        // keeps a rounding error from adding an eleventh.
        if (timeSpray < 0 || static_cast<float>(bullets) * timePerHit < timeSpray - rounding) continue;

        if (numShotLoop >= 0 && ++bursts >= numShotLoop) SetUpStopShot();
        bullets = 0;
        Stream(false);
        if (!timeDelayToSpray) timeDelayToSpray = TimeDelayToShot();
        // The wait after the last bullet has already passed, so it is taken off the pause.
        co_await Seconds((*timeDelayToSpray - timePerHit) / attackSpeedMultiplier);
    }
}

void SprayGunController::FireBullet() {
    const GunLevelDetail* row = gunValueDetail.Row(currentLevelOfBullet);
    if (!row || !row->bulletPrefab) return;
    BulletController& bullet = SpawnBullet(row->bulletPrefab, Position(), GetObject().Angle(), rangeSpray);
    bullet.bulletInfo.canPenetrated = true;
    bullet.SetUpMove();
}

void SprayGunController::Stream(bool on) {
    // Shoot asks for the stream with each bullet; returning early lets the sound play only when it
    // starts.
    if (!stream || stream->IsPlaying() == on) return;
    if (on) PlaySfxShot();
    on ? stream->Play() : stream->Stop();
}

void SprayGunController::SetUpStopShot() {
    IGunController::SetUpStopShot();
    Stream(false);
}

void SprayGunController::PauseShot() {
    IGunController::PauseShot();
    Stream(false);
}

void SprayGunController::ResetData() {
    IGunController::ResetData();
    timeDelayToSpray.reset();
    Stream(false);
}

}  // namespace game
