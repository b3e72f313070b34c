/*
 * Lends a ship extra guns for a time. Install ties them to the ship and sets the clock, SetUpShot
 * starts them and listens to the ship's events, OnStep counts down, and SetUpStopShot undoes this
 * and reports the end. Install has to come before SetUpShot, which does nothing without a host.
 */
#include "game/weapons/LentGunController.h"

#include <cmath>

#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "game/guns/base/IGunController.h"
#include "game/team/IMountController.h"

namespace game {

DESCRIBE(LentGunController) { AUTHORED(look, secondsToFollow); }

static constexpr float secondsToFade = 0.3f;

// It grows out of the ship, and shrinks when its time is over. With the ship it is gone at once.
void LentGunController::Show(bool on) {
    if (!look) return;
    // Growing and shrinking drive the same scale, so one still running would work against the
    // next.
    KillTweens(*look);
    if (on)
        ScaleTo(*look, 1, 0.5f).Ease(Ease::OutBack);
    else if (ShipFlies())
        ScaleTo(*look, 0, secondsToFade);
    else
        look->SetLocalScale(0);
}

void LentGunController::Install(IMountController& ship, float percent, float seconds,
                                std::function<void()> onFinished) {
    timeLeft = seconds;
    finished = std::move(onFinished);
    // While active, a second Install only renews the time and the callback: guns, percentage and
    // position stay, and the former callback is dropped without a call.
    if (isActive) return;
    ResetGuns();  // they may still fade
    SetPosition(ship.Position());
    InstallGuns(ship, percent);
}

void LentGunController::ResetGuns() {
    ForEachGun([](IGunController& gun) { gun.ResetData(); });
}

bool LentGunController::ShipFlies() const {
    return host && host->currentState == IMountController::State::fly;
}

void LentGunController::SetUpShot() {
    if (isActive || !host) return;
    isActive = true;
    Show(true);
    SetUpShotOfGuns();
    IMountCallbackManager& ship = host->myCallbackManager;
    ship.onCollectItemLevelUp.Add(this, [this] { SetUpHostGetPowerUp(); });
    ship.onBeginSilent.Add(this, [this] { Pause(true); });
    ship.onFinishSilent.Add(this, [this] { Pause(false); });
}

void LentGunController::SetUpStopShot() {
    if (!isActive) return;
    isActive = false;
    Show(false);
    ForEachGun([](IGunController& gun) { gun.SetUpStopShot(); });
    if (ShipFlies())
        After(secondsToFade, [this] {
            // It may have been started again during the 0.3 seconds of fading, and a reset would
            // then hit guns that are shooting.
            if (!isActive) ResetGuns();
        });
    else
        ResetGuns();
    if (host) {
        IMountCallbackManager& ship = host->myCallbackManager;
        for (Event<>* event : {&ship.onCollectItemLevelUp, &ship.onBeginSilent, &ship.onFinishSilent})
            event->Remove(this);
    }
    // Emptied before it is called, so it runs once, and a callback that installs the weapon again
    // does not have its new one wiped.
    if (finished) std::exchange(finished, {})();
}

void LentGunController::OnFrame() {
    if (!host) return;
    // The exponential makes the pace independent of the frame rate: two short frames close as much
    // of the gap as one long one. With 0.2 seconds to follow and a frame of 0.1, the share is 1 -
    // exp(-1), about 0.63.
    const float share =
        secondsToFollow > 0 ? 1 - std::exp(-2 * World::Current().time.delta / secondsToFollow) : 1;
    SetPosition(Lerp(Position(), host->Position(), share));
}

void LentGunController::OnStep() {
    if (isActive && (timeLeft -= FrameTime::step) <= 0) SetUpStopShot();
}

}  // namespace game
