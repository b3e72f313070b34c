/*
 * Runs a boss fight as a chain of coroutines. Attack pairs one of two openings, which fill the
 * shared list hovering, with one of four endings, which use it up. LetOut is where a shadow joins
 * the list; Send takes it off again and starts its dive. The handles in the list can go empty
 * during a wait, so code that resumes tests them or counts them again before it uses one. What an
 * ending cut short leaves in the list is still there for the next round.
 */
#include "game/fight/bosses/shadowthief/ShadowThief.h"

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/shadowthief/Shadowling.h"
#include "game/fight/bosses/shadowthief/StolenShadow.h"

namespace game {

DESCRIBE(ShadowThief) { AUTHORED(shadow, shadowling, leaves, hand, home, shadows, leaping, dropping); }

ShadowThief::ShadowThief() = default;
ShadowThief::~ShadowThief() = default;

// He waits above the field at y 10 until Enter brings him to home. The list is emptied so that no
// handle from an earlier use counts as his.
void ShadowThief::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    SetPosition({0, 10});
    hovering.clear();
}

// ---- the fight

Routine ShadowThief::Enter() {
    myAnimator->Play("Wrapped");
    co_await NextStep();
    co_await MoveIn(0.2f, home);
    co_await Pose("Unwrap");
}

Routine ShadowThief::Attack() {
    static constexpr Routine (ShadowThief::* beginnings[])() = {&ShadowThief::OpenCloak,
                                                                &ShadowThief::LeapAndThrow};
    static constexpr Routine (ShadowThief::* ends[])() = {&ShadowThief::DropShadows, &ShadowThief::AimShadows,
                                                          &ShadowThief::TearShadows,
                                                          &ShadowThief::RainShadows};
    // The last picks are kept apart and handed to AnyBut, so that neither half repeats at once.
    // They start at -1, which is no index of either table.
    for (int beginning = -1, end = -1;;) {
        while (!Target()) co_await NextFrame();
        beginning = AnyBut(beginning, 2);
        end = AnyBut(end, 4);
        co_await (this->*beginnings[beginning])();
        co_await (this->*ends[end])();
        co_await WaitForSeconds(1);
    }
}

// ---- they come out of his cloak

Routine ShadowThief::OpenCloak() {
    co_await PoseUntilShot("OpenCloak");
    AudioManager::PlaySound("bossSummon");
    // The count is drawn once, when the loop starts, so a change of phase on the way does not
    // alter it.
    for (int left = ScaledCount(shadows.count); left > 0; --left) {
        LetOut(OnEitherSide(shadows.aside, shadows.height));
        co_await WaitForSeconds(shadows.delay);
    }
    co_await WaitForSeconds(0.2f);
}

void ShadowThief::LetOut(Vec2 to) {
    AudioManager::PlaySound("bossAtk");
    auto& out = Throw(shadow, Position(), 0, 0).GetObject().Get<StolenShadow>();
    // The depth grows with the number of shadows: with three counted it is -0.15, with four -0.2,
    // so that no two let out in a row share one.
    out.GetObject().SetDepth(-0.05f * static_cast<float>(PartsLeft<StolenShadow>()));  // they overlap
    out.animator->speed = animatorSpeed;
    // The multiplier shortens the glide: 0.2 seconds become 0.1 at a multiplier of 2.
    out.Glide(to, shadows.glideDuration / bulletSpeedMultiplierThisLevel);
    hovering.emplace_back(&out);
}

// ---- or he leaves them behind when he leaps, and all throw leaves

Routine ShadowThief::LeapAndThrow() {
    const LeapCommand& how = leaping;
    co_await WaitForSeconds(1);
    for (int left = ScaledCount(shadows.count); left > 0; --left) {
        // The shadow is let out at his own place before he leaps, so it stays behind where he
        // stood.
        LetOut(Position());
        myAnimator->Play("Leap");
        co_await MoveIn(how.duration, OnEitherSide(how.aside, how.height));
        co_await ThrowLeaves();
        co_await WaitForSeconds(how.delay);
    }
    co_await WaitForSeconds(1);
}

Routine ShadowThief::ThrowLeaves() {
    for (const Spawned<StolenShadow>& one : hovering)
        if (one) one->animator->Play("Shoot");
    co_await PoseUntilShot("Throw");
    // The ship may have gone during the pose, and ThrowFan uses Target() without a test of its
    // own.
    if (!Target()) co_return;
    AudioManager::PlaySound("bossAtk");
    ThrowFan(hand->Position());
    for (const Spawned<StolenShadow>& one : hovering)
        if (one) ThrowFan(one->Position());
}

void ShadowThief::ThrowFan(Vec2 from) {
    // The fan is centred on the line from its own starting point to the ship. Five leaves give a
    // middle of 2 and, 30 degrees apart, offsets of -60, -30, 0, 30 and 60. An even number leaves
    // a gap in the centre: four give -45, -15, 15 and 45.
    const float middle = static_cast<float>(leaping.leaves - 1) / 2,
                aim = AngleOf(Target()->Position() - from);
    for (int i = 0; i < leaping.leaves; ++i)
        leaves->Fire(from, aim + (static_cast<float>(i) - middle) * leaping.apart);
}

// ---- they gather above the ship and drop, alone or in pairs

Routine ShadowThief::DropShadows() {
    const DropCommand& how = dropping;
    while (Target()) {
        const Vec2 above(Target()->Position().x, how.positionY);
        co_await MoveIn(how.duration, above);
        // The glides below use every handle untested, so they rely on this count, with no wait in
        // between. It is taken again after the pose, since shadows may have gone by then.
        if (CountLeft(hovering) == 0) co_return;
        std::vector<Tween> glides;
        for (const Spawned<StolenShadow>& one : hovering)
            glides.push_back(
                one->Glide(above - Vec2(0, how.below), how.duration / bulletSpeedMultiplierThisLevel));
        // All glides have been started before the first is awaited, so the shadows move together
        // and not one after another.
        for (const Tween& glide : glides) co_await glide;

        co_await PoseUntilShot("Throw");
        if (CountLeft(hovering) == 0) co_return;
        AudioManager::PlaySound("bossAtk");
        // The second draw is made only if the first fails. With even shares from 0 to 1, that is
        // 40 percent wide, 30 percent close and 30 percent straight down.
        const float wide = 0.3f, close = 0.1f,
                    aside = Chance().Share() <= 0.4f   ? wide
                            : Chance().Share() <= 0.5f ? close
                                                       : 0;
        if (hovering.size() == 1 || aside == 0) {
            Send(*hovering.front(), 180);
        } else {
            // Send takes the front shadow off the list, so the next line finds another one there.
            // An aside of 0.3 leans each about 17 degrees from straight down, 0.1 about 6.
            Send(*hovering.front(), AngleOf({-aside, -1}));
            Send(*hovering.front(), AngleOf({aside, -1}));
        }
        co_await WaitForSeconds(how.delay);
    }
}

void ShadowThief::Send(StolenShadow& sent, float heading) {
    // The multiplier is squared because distance grows with the square of time: at 2 the
    // acceleration of 8 becomes 32, and a dive takes about half as long.
    const float speed = bulletSpeedMultiplierThisLevel;
    sent.animator->Play("Stab");
    sent.StartDive(heading, speed * speed * shadows.acceleration);
    std::erase(hovering, &sent);
}

// ---- they take aim one by one, and he never stays where he was

Routine ShadowThief::AimShadows() {
    while (CountLeft(hovering) > 0) {
        // A copy of the handle, not a reference into the list, so that it can still be tested
        // after the waits below.
        const Spawned<StolenShadow> next = hovering.front();
        next->animator->Play("Aim");
        co_await PoseUntilShot("Throw");
        if (!Target() || !next) co_return;
        AudioManager::PlaySound("bossAtk");
        const float speed = bulletSpeedMultiplierThisLevel;
        // It turns faster but for a shorter time as the multiplier rises, so the most it can turn
        // before it dives stays the same.
        Routine aiming = next->StartRoutine(next->TurnAfter(Target(), Degrees(10 * speed)));
        co_await Seconds(0.5f / speed);
        if (!next) co_return;
        // Without this the turning would go on during the dive and pull the head away from the
        // heading.
        aiming.Stop();
        // Not awaited: he moves aside while the shadow dives. It dives where its head points now,
        // which need not be straight at the ship.
        StartRoutine(MoveIn(0.2f, OnEitherSide(leaping.aside, leaping.height)));
        Send(*next, next->GetObject().Angle());
    }
}

// ---- he tears them in two

Routine ShadowThief::TearShadows() {
    co_await PoseUntilShot("Tear");
    AudioManager::PlaySound("bossSummon");
    while (CountLeft(hovering) > 0) {
        StolenShadow& torn = *hovering.front();
        for (int half = 0; half < 2; ++half)
            Throw(shadowling, torn.Position(), 0, 0)
                .GetObject()
                .Get<Shadowling>()
                .StartFollow(Target(), bulletSpeedMultiplierThisLevel);
        // Only after both halves have taken their place from it. Nothing erases it from the list
        // here, so the loop relies on CountLeft to leave it out.
        torn.SelfDestruction();
        co_await WaitForSeconds(shadows.delay);
    }
    co_await WaitForSeconds(1);
}

// ---- all turn over, and down they come

Routine ShadowThief::RainShadows() {
    co_await PoseUntilShot("Throw");
    AudioManager::PlaySound("bossAtk");
    co_await WaitForSeconds(0.4f);
    // All turn at the same time, while the loop after the wait sends them down one by one.
    for (const Spawned<StolenShadow>& one : hovering) {
        if (!one) continue;
        one->animator->Play("Aim");
        one->TurnDown(0.4f / bulletSpeedMultiplierThisLevel);
    }
    co_await WaitForSeconds(0.8f);
    while (CountLeft(hovering) > 0) {
        Send(*hovering.front(), 180);
        co_await WaitForSeconds(0.2f);
    }
}

}  // namespace game
