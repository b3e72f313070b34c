/*
 * Lends a ship a weapon for a time. Install prepares the guns and sets the clock, SetUpShot shows
 * the weapon, listens to the ship and starts the guns after a delay, and OnStep counts down to
 * SetUpStopShot. That stops the guns, leaves the ship's events, lets the look fade and reports the
 * end. Install on an active weapon just renews its time and its callback.
 */
#include "game/fight/weapons/LentGunController.h"

#include <cmath>
#include <limits>

#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "game/core/AudioManager.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(LentGunController) { AUTHORED(look, secondsToFollow, secondsToStart, sound); }

// Shared by Show and Fade, so the guns are reset when the look has shrunk away.
static constexpr float secondsToFade = 0.3f;

// It grows out of the ship, and shrinks when its time is over. With the ship it is gone at once.
void LentGunController::Show(bool on) {
    if (!look) return;
    // Growing and shrinking drive the same scale, so the earlier one must end first.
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
    finished = std::move(onFinished);
    if (!isActive) {
        // A fade left from the last loan would reset the guns after they were installed again. It
        // is stopped, and its reset done here.
        fading.Stop();
        ResetGuns();
        SetPosition(ship.Position());
        InstallGuns(ship, percent);
        // A negative time means no end, as infinity stays infinite however many steps are taken
        // off. Otherwise the delay is added: 10 seconds with a delay of 1 make 11, which leaves 10
        // for shooting.
        lifetime = seconds < 0 ? std::numeric_limits<float>::infinity() : seconds + secondsToStart;
    }
    timeLeft = lifetime;
}

void LentGunController::ResetGuns() {
    ForEachGun([](IGunController& gun) {
        gun.RemoveAllBulletFromSaveList();
        gun.ResetData();
    });
}

bool LentGunController::ShipFlies() const { return host && host->IsFlying(); }

void LentGunController::SetUpShot() {
    if (isActive || !host) return;
    isActive = true;
    Show(true);
    if (!sound.empty()) AudioManager::PlaySound(sound);
    beginning = StartRoutine(Begin());
    IMountCallbackManager& ship = host->myCallbackManager;
    ship.onCollectItemLevelUp.Add(this, [this] { SetUpHostGetPowerUp(); });
    ship.onBeginSilent.Add(this, [this] { Pause(true); });
    ship.onFinishSilent.Add(this, [this] { Pause(false); });
}

Routine LentGunController::Begin() {
    if (secondsToStart > 0) co_await Seconds(secondsToStart);
    SetUpShotOfGuns();
}

Routine LentGunController::Fade() {
    if (ShipFlies()) co_await Seconds(secondsToFade);
    ResetGuns();
}

void LentGunController::SetUpStopShot() {
    if (!isActive) return;
    isActive = false;
    Show(false);
    ForEachGun([](IGunController& gun) { gun.SetUpStopShot(); });
    // Otherwise a weapon stopped during its delay would still open fire.
    beginning.Stop();
    fading = StartRoutine(Fade());
    if (host) {
        IMountCallbackManager& ship = host->myCallbackManager;
        // SetUpShot adds these handlers at each start, so they must go here or they would pile up.
        for (Event<>* event : {&ship.onCollectItemLevelUp, &ship.onBeginSilent, &ship.onFinishSilent})
            event->Remove(this);
    }
    // The callback is taken out before it is called, so it runs once and may call Install with a
    // new one that isn't wiped afterwards.
    if (finished) std::exchange(finished, {})();
}

void LentGunController::OnFrame() {
    if (!host) return;
    // The share depends on the frame's length, so the pace doesn't depend on the frame rate. With
    // 0.5 seconds to follow, a frame of 0.05 covers about 18% of the way, and two of 0.025 cover
    // the same together.
    const float share =
        secondsToFollow > 0 ? 1 - std::exp(-2 * World::Current().time.delta / secondsToFollow) : 1;
    SetPosition(Lerp(Position(), host->Position(), share));
}

void LentGunController::OnStep() {
    // A weapon without a host stops at once, before the clock is looked at.
    if (isActive && (!host || (timeLeft -= FrameTime::step) <= 0)) SetUpStopShot();
}

}  // namespace game
