/*
 * Alternates by weighted chance between two attacks, which share one glide routine. The glide runs
 * beside the attack and sets its length: both loops go on only while gliding is still running.
 * DropBlades may run out of blades first, and then its glide carries over into what follows. The
 * shots of the one come from clips through OnShoot, those of the other straight from its loop.
 */
#include "game/fight/bosses/snowtailor/SnowTailor.h"

#include <limits>

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/snowtailor/Claw.h"

namespace game {

DESCRIBE(SnowTailor) {
    AUTHORED(leftClaw, rightClaw, blades, snowflakes, home, dropBlades, spin, delayBetweenAttacks);
    OPERATIONS(OnShoot);
}

SnowTailor::SnowTailor() = default;
SnowTailor::~SnowTailor() = default;

void SnowTailor::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    for (const Ref<Claw>& claw : {leftClaw, rightClaw}) claw->Install(withHpLevel, withAtkLevel, withIndex);
    weights.fill(100);
    SetPosition({0, 9});
}

// ---- the fight

Routine SnowTailor::Enter() {
    co_await NextStep();
    for (const Ref<Claw>& claw : {leftClaw, rightClaw}) claw->Run();
    co_await MoveIn(0.6f, home);
    co_await Pose("Unhide");
}

Routine SnowTailor::Attack() {
    static constexpr Routine (SnowTailor::* attacks[])() = {&SnowTailor::DropBlades,
                                                            &SnowTailor::SpinAndSpray};
    for (;;) {
        while (!Target()) co_await NextFrame();
        co_await (this->*attacks[DrawAttack()])();
        co_await WaitForSeconds(delayBetweenAttacks);
    }
}

int SnowTailor::DrawAttack() {
    const size_t drawn = DrawIndexByWeight(weights).value_or(0);
    // A weight goes 100, 75, 50, 25, and the fourth draw, which would leave 0, puts it back to
    // 100. So no weight stays below 25, and there is always something to draw.
    weights[drawn] -= 25;
    if (weights[drawn] < 1) weights[drawn] = 100;
    return static_cast<int>(drawn);
}

// A way that he is still on he finishes first.
void SnowTailor::StartGlide(const Glide& how, float speed) {
    // The new speed and range are then ignored, and the attack lasts only as long as the rest of
    // the old way.
    if (gliding) return;
    const float across = Chance().Between(how.across.min, how.across.max);
    // The sign takes him across the middle: from the left to the right, and from the right or the
    // very middle to the left.
    gliding = StartRoutine(MoveAtSpeed(
        speed, {Position().x < 0 ? across : -across, Chance().Between(how.height.min, how.height.max)}));
}

// ---- he snips, and a blade falls off his shears

Routine SnowTailor::DropBlades() {
    const DropBladesCommand& how = dropBlades;
    StartGlide(how.glide, how.glide.speed * static_cast<float>(Effort()));
    // Without a limit the count is so large that only the end of the glide stops the loop.
    int left = how.blades.max > 0 ? DrawWhole(how.blades) : std::numeric_limits<int>::max();
    for (; gliding && left > 0; --left) {
        co_await Pose("Snip");
        co_await WaitForSeconds(how.delay);
    }
}

void SnowTailor::OnShoot() {
    AudioManager::PlaySound("bossAtk");
    blades->Fire(Position(), 180);
}

// ---- he spins

Routine SnowTailor::SpinAndSpray() {
    const SpinCommand& how = spin;
    co_await Pose("Hide");
    Routine spinning = StartRoutine(Spin());
    co_await Seconds(how.spinUp);

    StartGlide(how.glide, how.glide.speed);
    // With a turn of 20 and 10 less for each Effort, the fan turns by 10 degrees at 1, stands
    // still at 2 and turns back by 10 at 3.
    for (float heading = 180; gliding; heading += how.turn - how.turnLess * static_cast<float>(Effort())) {
        SprayAll(heading);
        co_await WaitForSeconds(how.delay);
    }

    // Stopped before he is turned upright, or both would set his angle at once.
    spinning.Stop();
    co_await TurnTo(*this, 0, 0.25f).Ease(Ease::OutBack);
    co_await Pose("Unhide");
}

void SnowTailor::SprayAll(float heading) {
    AudioManager::PlaySound("bossAtk");
    snowflakes->FireRing(Position(), ScaledCount(spin.spokes), heading, spin.rim);
}

// Faster and faster, until it is stopped.
Routine SnowTailor::Spin() {
    for (float time = 0;; time += FrameTime::step) {
        // Rises evenly to full speed: after 0.18 of 0.36 seconds it is 90 of 180 degrees a second.
        const float speed = spin.spinSpeed * std::min(time / spin.spinUp, 1.0f);
        GetObject().SetLocalAngle(GetObject().LocalAngle() + speed * FrameTime::step);
        co_await NextStep();
    }
}

}  // namespace game
