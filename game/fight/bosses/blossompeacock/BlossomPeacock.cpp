/*
 * Runs one boss's fight as a chain of routines: after the entrance, Attack waits for a target,
 * draws a dance and awaits its end before it draws the next. A dance moves to a place in its
 * stage, strikes a pose and sets off its guns, either itself or through the operations that a clip
 * calls in mid-pose. In fans, blooms and sweeps the delay between shots is divided by the bullet
 * speed multiplier, so that faster bullets keep their spacing.
 */
#include "game/fight/bosses/blossompeacock/BlossomPeacock.h"

#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/blossompeacock/ThrownFan.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(BlossomPeacock) {
    AUTHORED(dances, slowRing, fastRing, petals, flowers, braids, thrownFan, view, fanL, fanR, gathering,
             wake, home, moveDuration, rim, rings, toss, braiding, fans, bloom, sweep, dive);
    OPERATIONS(OnSwing, OnToss);
}

BlossomPeacock::BlossomPeacock() = default;
BlossomPeacock::~BlossomPeacock() = default;

void BlossomPeacock::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    SetPosition({0, 10});
}

// ---- the fight

Routine BlossomPeacock::Enter() {
    myAnimator->Play("Folded");
    co_await NextStep();
    co_await MoveIn(moveDuration, home);
    co_await Pose("Unfold");
}

Routine BlossomPeacock::Attack() {
    for (;;) {
        while (!Target()) co_await NextFrame();
        co_await Perform(PickOne(dances));
    }
}

void BlossomPeacock::SetAction(Dance dance) { StartRoutine(Perform(dance)); }

Routine BlossomPeacock::Perform(Dance dance) {
    // In the order of Dance, whose value is the index: a new dance must be added at the same place
    // in both.
    static constexpr Routine (BlossomPeacock::* all[])() = {
        &BlossomPeacock::Rings, &BlossomPeacock::Toss,  &BlossomPeacock::Braids, &BlossomPeacock::Fans,
        &BlossomPeacock::Bloom, &BlossomPeacock::Sweep, &BlossomPeacock::Dive};
    return (this->*all[static_cast<size_t>(dance)])();
}

Routine BlossomPeacock::GoTo(const Stage& stage) {
    return MoveIn(moveDuration, OnEitherSide(stage.aside, stage.height));
}

float BlossomPeacock::AimFrom(Vec2 place) const {
    const Object* target = Target();
    return target ? AngleOf(target->Position() - place) : 180;
}

// ---- he opens his tail, twice at once

Routine BlossomPeacock::Rings() {
    for (int i = 0; i < rings.times; ++i) {
        co_await GoTo(rings.stage);
        co_await Pose("Open");
        // Counted once for both rings, as damage in between could change it and the fast petals
        // would miss the gaps. With 16 petals they are 22.5 degrees apart, and the fast ring
        // starts at 11.25.
        const int count = ScaledCount(rings.petals);
        AudioManager::PlaySound("bossChargeEnergy");
        slowRing->FireRing(Position(), count, 0, rim);
        co_await WaitForSeconds(rings.delay);
        AudioManager::PlaySound("bossChargeEnergy");
        fastRing->FireRing(Position(), count, 180 / static_cast<float>(count), rim);
        co_await WaitForSeconds(0.4f);
        myAnimator->Play("Idle");
    }
}

// ---- he throws petals off his fans

Routine BlossomPeacock::Fans() {
    co_await GoTo(fans.stage);
    // The clip calls OnSwing, which sets off the petals; nothing is fired here.
    co_await Pose("Swing");
    co_await WaitForSeconds(0.4f);
}

void BlossomPeacock::OnSwing() {
    const Vec2 from = (isRightNext ? fanR : fanL)->Position();
    // Runs beside the clip, and the aim is fixed now: the petals don't follow a ship that moves
    // meanwhile.
    StartRoutine(ThrowPetals(from, AimFrom(from), isRightNext ? 1 : -1));
    isRightNext = !isRightNext;
}

// From one side of the ship to the other.
Routine BlossomPeacock::ThrowPetals(Vec2 from, float aim, float side) {
    // With 7 petals half is 3, so at 25 degrees apart they go from 75 degrees on one side, through
    // the aim at the fourth, to 75 on the other.
    const float half = static_cast<float>(fans.petals - 1) / 2;
    for (int i = 0; i < fans.petals; ++i) {
        AudioManager::PlaySound("bossAtk");
        petals->Fire(from, aim + side * fans.apart * (half - static_cast<float>(i)));
        co_await Seconds(fans.delay / bulletSpeedMultiplierThisLevel);
    }
}

// ---- flower upon flower, each turned a little further

Routine BlossomPeacock::Bloom() {
    co_await GoTo(bloom.stage);
    co_await Pose("Open");
    co_await TurnFlowers(-bloom.maxAngle, bloom.maxAngle);
    co_await TurnFlowers(bloom.maxAngle, -bloom.maxAngle);
    co_await WaitForSeconds(0.4f);
    myAnimator->Play("Idle");
}

Routine BlossomPeacock::TurnFlowers(float from, float to) {
    AudioManager::PlaySound("bossChargeEnergy");
    const auto count = static_cast<float>(bloom.flowers);
    // Counting from 1 leaves out the starting angle and ends on the last one, so the flower at the
    // turn isn't fired twice.
    for (int i = 1; i <= bloom.flowers; ++i) {
        const float share = Eased(Ease::Smooth, static_cast<float>(i) / count);
        flowers->FireRing(Position(), bloom.petals, Lerp(from, to, share), rim);
        co_await Seconds(bloom.duration / count / bulletSpeedMultiplierThisLevel);
    }
}

// ---- both fans close in on a place

Routine BlossomPeacock::Sweep() {
    for (int i = 0; i < sweep.times; ++i) {
        co_await GoTo(sweep.stage);
        const Vec2 aim(static_cast<float>(DrawWhole({-2, 1})), -3);
        co_await Pose("Raise");
        co_await WaitForSeconds(0.4f);
        // This never ends by itself; it is stopped below so that it doesn't push against the next
        // move.
        Routine sinking = StartRoutine(SinkBack());
        co_await CloseIn(AngleOf(aim - Position()));
        sinking.Stop();
        myAnimator->Play("Idle");
    }
}

Routine BlossomPeacock::CloseIn(float aim) {
    // With 10 pairs there are 20 rounds: the first ten narrow from 60 degrees to 5 on each side,
    // the other ten stay at 3.
    for (int i = 1; i <= 2 * sweep.pairs; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(sweep.pairs);
        const float aside =
            share <= 1 ? Lerp(sweep.widest, sweep.narrowest, Eased(Ease::Smooth, share)) : sweep.held;
        AudioManager::PlaySound("bossAtk");
        petals->Fire(fanL->Position(), aim - aside);
        petals->Fire(fanR->Position(), aim + aside);
        co_await Seconds(sweep.delay / bulletSpeedMultiplierThisLevel);
    }
}

Routine BlossomPeacock::SinkBack() {
    for (;; co_await NextStep()) SetPosition(Position() + Vec2(0, sweep.recoil * FrameTime::step));
}

// ---- he folds his tail, and dives at the ship, faster and faster

// Particles that last as long as the moment does, also when he is beaten in it.
struct Glow {
    Ref<ParticleEmitter> light;
    explicit Glow(Ref<ParticleEmitter> of) : light(std::move(of)) { light->Play(); }
    ~Glow() {
        // The emitter can be gone before the routine that holds this is torn down.
        if (light) light->Stop();
    }
};

Routine BlossomPeacock::Dive() {
    const int times = ScaledCount(dive.times);
    for (int i = 0; i < times; ++i) {
        co_await GoTo(dive.stage);
        co_await WaitForSeconds(0.2f);
        co_await Gather();
        // Six dives take 2 seconds at first and about 1.17 at last, as the share goes from 0 to
        // 5/6.
        const float share = static_cast<float>(i) / static_cast<float>(times);
        co_await Rush(Lerp(dive.duration.max, dive.duration.min, share));
        myAnimator->Play("Idle");
        co_await WaitForSeconds(0.4f);
    }
    co_await MoveIn(moveDuration, {0, 2.5f});
    co_await WaitForSeconds(0.8f);
}

Routine BlossomPeacock::Gather() {
    const Glow sparks(gathering);
    const AudioManager::Lasting fire("crackle");
    co_await Pose("Fold");
    co_await WaitForSeconds(dive.gather);
}

// On and out of the sky. He comes in again from above, never back through the ship.
Routine BlossomPeacock::FlyRound(Vec2 way, float speed) {
    constexpr Vec2 size{4, 4};
    for (; !IsOutOfBattle(Position(), size); co_await NextStep())
        SetPosition(Position() + way * (speed * FrameTime::step));
    // Half his height above the top edge, and near enough to the middle that the next move brings
    // him in from above.
    GetObject().JumpTo({std::clamp(Position().x, -1.5f, 1.5f), BattleArea().max.y + size.y / 2});
}

Routine BlossomPeacock::Rush(float duration) {
    const Glow trail(wake);
    // Without a ship, or right on top of it, the zero vector has no direction, so he dives
    // straight down.
    const Vec2 from = Position(), there = Target() ? Target()->Position() - from : Vec2();
    const Vec2 way = there == Vec2() ? Vec2(0, -1) : there.Normalized();
    // 180 is straight down, where he points when unturned, so only the difference from it is
    // applied.
    const float angle = AngleBetween(180, AngleOf(way));
    for (float time = 0; time < dive.turn; co_await NextStep()) {
        time += FrameTime::step;
        GetObject().SetLocalAngle(angle * Eased(Ease::Smooth, std::min(time / dive.turn, 1.0f)));
    }
    After(duration / 2, [] { AudioManager::PlaySound("bossFire"); });
    for (float time = 0; time < duration; co_await NextStep()) {
        time += FrameTime::step;
        const float share = std::min(time / duration, 1.0f);
        // Negative until share is 2/3 and lowest at 4/9, about -0.13: with a distance of 10 he
        // backs off 1.3 units, then covers the full distance by the end.
        const float rush = share * share * (3 * share - 2);  // he backs off a little first
        SetPosition(from + way * (dive.distance * rush));
    }
    // The slope of the curve at share 1 is 5, hence the factor: with another one his speed would
    // jump as the flight takes over.
    co_await FlyRound(way, 5 * dive.distance / duration);  // as fast as he is by now
    // Straightened only here, where he is out of sight.
    GetObject().SetLocalAngle(0);
}

// ---- what he only dances when he is asked to: he throws a fan, which comes back

Routine BlossomPeacock::Toss() {
    for (int i = 0; i < toss.times; ++i) {
        co_await GoTo(toss.stage);
        // Mirrored before the pose, because OnToss takes the place of fanR while the clip runs.
        view->SetLocalScale({Position().x < 0 ? -1.0f : 1.0f, 1});
        co_await Pose("Toss");
        view->SetLocalScale(1);
    }
}

void BlossomPeacock::OnToss() {
    const Vec2 from = fanR->Position();
    const float down = Target() ? Target()->Position().y - from.y : -toss.depth;
    auto& thrown = Bring(thrownFan, from).Get<ThrownFan>();
    thrown.Install(thrown.bulletInfo, from);
    thrown.StartShoot(Position().x > 0 ? 1 : -1, down, bulletSpeedMultiplierThisLevel);
}

// ---- or braids two strands of petals

Routine BlossomPeacock::Braids() {
    for (int i = 0; i < braiding.times; ++i) {
        co_await GoTo(braiding.stage);
        view->SetLocalScale({Position().x > 0 ? -1.0f : 1.0f, 1});
        co_await Pose("Flick");
        const Vec2 from = fanR->Position();
        // Not awaited: he hops while the braids leave from where the fan was before.
        MoveBy(*this, {0, braiding.hop}, braiding.hopDuration).Ease(Ease::OutBack);
        AudioManager::PlaySound("bossAtk");
        braids->Fire(from, AngleOf(Vec2(Chance().Between(-1.5f, 1.5f), -3) - from));
        co_await WaitForSeconds(0.1f);
        view->SetLocalScale(1);
        myAnimator->Play("Idle");
        co_await WaitForSeconds(0.5f);
    }
}

}  // namespace game
