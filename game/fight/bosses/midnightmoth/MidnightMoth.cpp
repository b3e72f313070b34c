/*
 * Runs the moth's fight: she flies in dark and lights up, then Attack loops, waiting for a target,
 * playing one attack and resting for 0.8 seconds. Dust and stare fire from within their own
 * routines. The bite only plays its clip and waits; its holes come from OnBite, which the clip
 * calls and which starts a separate routine for each hole.
 */
#include "game/fight/bosses/midnightmoth/MidnightMoth.h"

#include <cmath>
#include <numbers>

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/base/IGunOfBossController.h"

namespace game {

DESCRIBE(MidnightMoth) {
    AUTHORED(hole, dust, rings, glances, leftEye, rightEye, home, shaking, biting, staring);
    OPERATIONS(OnBite);
}

static constexpr float down = 180;

void MidnightMoth::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    // Far above home, from where Enter brings her down.
    SetPosition({0, 9});
}

// ---- the fight

Routine MidnightMoth::Enter() {
    myAnimator->Play("Dark");
    co_await MoveIn(0.6f, home);
    co_await Pose("SwitchOn");
}

Routine MidnightMoth::Attack() {
    // The order matters: before phase 2 the bound below is 2, which leaves out Stare, the last.
    static constexpr Routine (MidnightMoth::* attacks[])() = {&MidnightMoth::ShakeDust,
                                                              &MidnightMoth::BiteHoles, &MidnightMoth::Stare};
    for (int next = -1;;) {
        while (!Target()) co_await NextFrame();
        next = AnyBut(next, phase < 2 ? 2 : 3);
        co_await (this->*attacks[next])();
        co_await WaitForSeconds(0.8f);
    }
}

// ---- she flies across, and it snows behind her

Routine MidnightMoth::ShakeDust() {
    const DustCommand& how = shaking;
    // She starts from the side she is already on, and from the left if she is in the middle.
    const float side = Position().x > 0 ? 1.0f : -1.0f;
    co_await MoveIn(0.5f, {side * how.aside, how.height});
    co_await Pose("Gather");
    myAnimator->Play("Shake");
    // The flight runs beside the loop, which spreads the flakes over the same time: 8 in 1.6
    // seconds make a wait of 0.2.
    Routine flight = StartRoutine(MoveIn(how.duration, {-side * how.aside, how.height}));
    const int flakes = ScaledCount(how.flakes);
    for (int i = 0; i < flakes; ++i) {
        AudioManager::PlaySound("bossAtk");
        for (const Ref<Object>& eye : {leftEye, rightEye}) dust->Fire(eye->Position(), down);
        co_await WaitForSeconds(how.duration / static_cast<float>(flakes));
    }
    // Whatever is left of the flight has to end before she idles and the next move begins.
    co_await flight;
    myAnimator->Play("Idle");
}

// ---- she bites holes into the sky

Routine MidnightMoth::BiteHoles() {
    co_await MoveIn(0.5f, home);
    co_await Pose("Bite");
    co_await WaitForSeconds(biting.warning);
}

void MidnightMoth::OnBite() {
    const HolesCommand& how = biting;
    const int count = ScaledCount(how.holes);
    const float side = Chance().Share() > 0.5f ? 1.0f : -1.0f;  // where she begins
    for (int i = 0; i < count; ++i) {
        // Runs evenly from -1 to 1: three holes with a reach of 2 lie at -2, 0 and 2, or the other
        // way round. A single hole goes to the middle, which also avoids a division by zero.
        const float across = count > 1 ? 2 * static_cast<float>(i) / static_cast<float>(count - 1) - 1 : 0;
        const Vec2 at(side * how.reach * across, Chance().Between(how.height.min, how.height.max));
        // Opened one after the other: at 0.3 apart, four holes begin after 0, 0.3, 0.6 and 0.9
        // seconds.
        StartRoutine(OpenHole(at, how.apart * static_cast<float>(i)));
    }
}

Routine MidnightMoth::OpenHole(Vec2 at, float delay) {
    co_await WaitForSeconds(delay);
    AudioManager::PlaySound("bossSnip");
    Bring(hole, at);
    co_await Seconds(biting.warning);  // as its clip has it, at every level
    AudioManager::PlaySound("bossAtk");
    // A random first angle, so the gaps of a ring can't be foretold from its place.
    rings->FireRing(at, biting.ring + Effort(), Chance().Between(0, 360));
}

// ---- the eyes on her wings look for the ship

Routine MidnightMoth::Stare() {
    const StareCommand& how = staring;
    co_await MoveIn(0.5f, home);
    AudioManager::PlaySound("bossChargeEnergy");
    co_await Pose("OpenEyes");
    myAnimator->Play("Stare");
    // The fraction is dropped: 3 seconds at 0.14 give 21 shots.
    const int shots = static_cast<int>(how.duration / how.delay);
    for (int i = 0; i < shots; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(shots);
        // A sine sweep that the eyes mirror. With 1.5 looks and a turn of 50, a sixth of the way
        // through it peaks, and the left eye fires at 230 degrees, the right one at 130.
        const float aside = how.turn * std::sin(share * how.looks * 2 * std::numbers::pi_v<float>);
        AudioManager::PlaySound("bossAtk");
        glances->Fire(leftEye->Position(), down + aside);
        glances->Fire(rightEye->Position(), down - aside);
        co_await WaitForSeconds(how.delay);
    }
    myAnimator->Play("Idle");
}

}  // namespace game
