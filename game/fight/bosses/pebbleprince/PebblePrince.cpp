/*
 * Keeps one pebble in play and builds the fight around it: without one he makes one, then he runs
 * after it for a while, and spits only if it has survived that. The routines start clips with
 * Pose, while OnLiberate and OnShoot, offered as operations, do the actual work of making the
 * pebble and firing. livePebble links both sides and turns empty when the pebble is gone, so it is
 * checked again after each wait.
 */
#include "game/fight/bosses/pebbleprince/PebblePrince.h"

#include "engine/motion/Smooth.h"
#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/pebbleprince/Pebble.h"

namespace game {

DESCRIBE(PebblePrince) {
    AUTHORED(pebble, embers, ring, view, mouth, home, rolling, chase, spit);
    OPERATIONS(OnLiberate, OnShoot);
}

PebblePrince::PebblePrince() = default;
PebblePrince::~PebblePrince() = default;

void PebblePrince::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    SetPosition({0, 9});
}

// ---- the fight

Routine PebblePrince::Enter() {
    co_await NextStep();
    co_await MoveIn(0.6f, home);
    co_await Pose("Roar");
}

Routine PebblePrince::Attack() {
    for (;; co_await NextFrame()) {
        while (!Target()) co_await NextFrame();
        if (!livePebble) {
            co_await WaitForSeconds(1);
            co_await MakePebble();
        }
        co_await ChasePebble();
        co_await WaitForSeconds(1);
        // It may have been broken during the chase or the pause; then the next round makes a new
        // one first.
        if (!livePebble) continue;
        for (int left = Effort(); left > 0; --left) co_await Spit();
    }
}

// ---- he breathes life into a pebble, and runs after it

Routine PebblePrince::MakePebble() {
    AudioManager::PlaySound("bossChargeEnergy");
    co_await Pose("Charge");
    // OnLiberate has to have run by the end of the clip. The pebble can be broken before that end,
    // hence the check.
    if (livePebble) livePebble->StartRolling(rolling.speed, rolling.reach);
}

void PebblePrince::OnLiberate() {
    AudioManager::PlaySound("bossAtk");
    AudioManager::PlaySound("bossMetalImpact");
    livePebble = &Summon<Pebble>(pebble, Position() - Vec2(0, rolling.below));
    // Set for each new pebble, and Burst needs it while the pebble can still be reached.
    livePebble->callbackDie.Add(this, [this] { Burst(); });
}

void PebblePrince::Burst() {
    // The ring grows with his effort: a base of 6 gives 18 shots at an effort of 2.
    ring->FireRing(livePebble->Position(), rolling.ring * (1 + Effort()), 0, rolling.rim);
}

Routine PebblePrince::ChasePebble() {
    // Ends with the time or with the pebble, whichever goes first. He follows it only sideways and
    // keeps his height.
    for (float time = 0; livePebble && time < chase.duration; time += FrameTime::step) {
        const Vec2 above(livePebble->Position().x, Position().y);
        SetPosition(Towards(Position(), above, chase.speed * FrameTime::step));
        co_await NextStep();
    }
}

// ---- he spits, and turns round

Routine PebblePrince::Spit() {
    co_await Pose("Shoot");
    // Turns the sign of whatever width it finds, so the turn has to be over before the next spit.
    // It is not awaited and runs during the delay.
    ScaleTo(*view, {-view->LocalScale().x, 1}, 0.15f).Ease(Ease::Smooth);
    co_await WaitForSeconds(spit.delay);
}

void PebblePrince::OnShoot() {
    const Object* target = Target();
    // The target may have gone since the clip began.
    if (!target) return;
    AudioManager::PlaySound("bossAtk");
    const Vec2 from = mouth->Position();
    const float aim = AngleOf(target->Position() - from);
    // With an aim of 90 and 20 apart, they fly at 90, 110 and 70 degrees.
    for (const float aside : {0.0f, spit.apart, -spit.apart}) embers->Fire(from, aim + aside);
}

}  // namespace game
