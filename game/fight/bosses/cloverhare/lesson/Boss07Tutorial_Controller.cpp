/*
 * Plays three acts in a fixed order: rings of leverets, fans with burrows at the sides, and a
 * spell. The first two end when her health has fallen to their threshold, the third when it has
 * run its length, which onSpellCast reports. The lists ring and burrows hold handles to what she
 * has called, and currentPhase tells the act. The spell dims the sky and makes the ship immortal;
 * CastShadow(false) takes both back, at the start of a round and when she is returned.
 */
#include "game/fight/bosses/cloverhare/lesson/Boss07Tutorial_Controller.h"

#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/fight/bosses/cloverhare/Leveret.h"
#include "game/fight/bosses/cloverhare/lesson/Burrow.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(Boss07Tutorial_Controller) {
    AUTHORED(leveret, burrow, home, moveDuration, rings, fans, digging, spell, effects, charm);
}

Boss07Tutorial_Controller::Boss07Tutorial_Controller() = default;
// The filling runs in the pool and not on her, so it has to be stopped by hand.
Boss07Tutorial_Controller::~Boss07Tutorial_Controller() { preparing.Stop(); }

void Boss07Tutorial_Controller::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    // Stays 0 until the first act begins.
    currentPhase = 0;
    ring.clear();
    burrows.clear();
    constexpr size_t preloadMinion = 20;
    Prepare(preloadMinion);
}

// A few each frame: she is switched off until she comes, so that the pool has to do it by itself.
void Boss07Tutorial_Controller::Prepare(size_t count) {
    // Ends an earlier filling before its handle is overwritten. At 5 a frame, the 20 of Install
    // take 4 frames.
    preparing.Stop();
    preparing = Pool::Named(PoolName::boss).Fill(leveret, count, 5);
}

// ---- the play

Routine Boss07Tutorial_Controller::Enter() {
    GetObject().JumpTo(home);
    myAnimator->Play("Folded");
    Bring(effects.appear, home);
    // Read before she is shrunk, as it is the size she grows back to.
    const Vec2 size = GetObject().LocalScale();
    GetObject().SetLocalScale(0.05f);
    co_await ScaleTo(*this, size, 0.7f).Ease(Ease::OutBack);
    co_await PoseUntilShot("Unfold");
    Bring(effects.magic, charm->Position());
    co_await FinishPose();
}

// In a lesson she waits for her cue; anywhere else she plays on her own account, again and again.
Routine Boss07Tutorial_Controller::Attack() {
    while (!GamePlayManager::Plays(GamePlayMode::Tutorial)) co_await Tutorial_ControlRoutine();
}

Routine Boss07Tutorial_Controller::Tutorial_ControlRoutine() {
    while (state != State::attack) co_await NextFrame();
    co_await NextStep();
    // When she plays again and again, the sky is still dim and the ship still immortal from the
    // last spell; this ends both before the rings come.
    CastShadow(false);
    canBeDamaged = true;
    co_await ThrowRings();
    co_await TossFans();
    co_await SpeakSpell();
}

void Boss07Tutorial_Controller::SetUpDie() {
    // Calls while she is inactive or can't be harmed are dropped, so they don't report onBeaten
    // either.
    if (!IsActive() || !CanBeHarmed()) return;
    IBossController::SetUpDie();
    onBeaten();
}

void Boss07Tutorial_Controller::OnReturned() {
    IBossController::OnReturned();
    preparing.Stop();
    // If she is taken away in the middle of the spell, the sky would stay dim and the ship
    // immortal. The listeners go as well, so that they don't hear of her next fight.
    CastShadow(false);
    onSpellCast.Clear();
    onBeaten.Clear();
}

// ---- first act: rings of leverets, from the left and from the right

Routine Boss07Tutorial_Controller::ThrowRings() {
    currentPhase = 1;
    for (float side = 1;; side = -side) {
        // She stands across from her ring: with side 1 she is at -herPlace.x and the ring around
        // place.x, and the next round mirrors both.
        co_await MoveIn(moveDuration, {-side * rings.herPlace.x, rings.herPlace.y});
        co_await CallRing(side);
        co_await ThrowRing(side);
        while (CountLeft(ring) > 0) co_await NextFrame();
        // Looked at only when the ring is gone, so the act doesn't end with leverets of this ring
        // still in flight.
        if (RatioCurrentHp() <= rings.untilHealth) co_return;
    }
}

// They fly in by half the width of the screen, and take their places.
Routine Boss07Tutorial_Controller::CallRing(float side) {
    co_await PoseUntilShot(side < 0 ? "CallLeft" : "CallRight");
    const Vec2 middle(side * rings.place.x, rings.place.y), outside(side * BattleArea().max.x, 0);
    for (int i = 0; i < rings.amount; ++i) {
        // The first sits in the middle and the others share the circle: with 9, the spokes are 45,
        // 90 and so on up to 360. The max keeps a ring of one from dividing by zero.
        const float spoke = 360 * static_cast<float>(i) / static_cast<float>(std::max(rings.amount - 1, 1));
        const Vec2 place = i == 0 ? middle : middle + Direction(spoke) * rings.radius;
        Leveret& called = CallLeveret(place + outside);
        called.StartRoutine(called.MoveIn(moveDuration, place));
        ring.emplace_back(&called);
        AudioManager::PlaySound("bossSummon");
        co_await NextFrame();
    }
    co_await FinishPose();
}

Routine Boss07Tutorial_Controller::ThrowRing(float side) {
    co_await PoseUntilShot(side < 0 ? "FlingLeft" : "FlingRight");
    const Vec2 way = WayToShip({side * rings.place.x, rings.place.y});  // one for all: it stays a ring
    AudioManager::PlaySound("bossAtk");
    for (const Spawned<Leveret>& one : ring)
        if (one) one->StartShoot(way, rings.speed);
    co_await FinishPose();
}

// ---- second act: fans of them, and burrows whose doors open

Routine Boss07Tutorial_Controller::TossFans() {
    currentPhase = 2;
    co_await MoveIn(moveDuration, {0, fans.positionY});
    co_await Pose("RaiseCharm");
    Bring(effects.magic, charm->Position());
    co_await WaitForSeconds(0.5f);
    // Both burrows throw on their own beside the fans, and go on after this act until they are
    // gone.
    for (const float side : {-1.0f, 1.0f})
        StartRoutine(ThrowOutOf(&Dig({side * digging.place.x, digging.place.y})));
    co_await Pose("LowerCharm");

    const auto isOver = [this] { return RatioCurrentHp() <= fans.untilHealth; };
    for (int place = 1; !isOver(); co_await WaitForSeconds(1)) {
        for (int i = 0; i < fans.count; ++i) {
            co_await PoseUntilShot("Toss");
            // Her health may have fallen during the pose; then no further fan is thrown.
            if (isOver()) co_return;
            TossFan();
            co_await WaitForSeconds(fans.pause);
        }
        co_await FinishPose();
        place = AnyBut(place, 3);
        // Places 0, 1 and 2 stand for -aside, the middle and aside. The count starts at 1 because
        // she has just moved to the middle.
        co_await MoveIn(moveDuration, {fans.aside * static_cast<float>(place - 1), Position().y});
    }
}

void Boss07Tutorial_Controller::TossFan() {
    AudioManager::PlaySound("bossAtk");
    for (int i = 0; i < fans.amount; ++i) {
        // Spreads the fan evenly around 180: with 5 leverets and a range of 60 they go to 150,
        // 165, 180, 195 and 210. A single one takes the middle.
        const float share =
            fans.amount > 1 ? static_cast<float>(i) / static_cast<float>(fans.amount - 1) : 0.5f;
        CallLeveret(charm->Position()).StartShoot(Direction(180 + fans.range * (share - 0.5f)), fans.speed);
    }
}

Routine Boss07Tutorial_Controller::ThrowOutOf(Spawned<Burrow> dug) {
    for (;;) {
        co_await WaitForSeconds(digging.every);
        if (!dug) co_return;
        // Skips this turn and waits a full interval again before it looks for a target.
        if (!Target()) continue;
        // Aimed once for the whole salvo, so its leverets follow each other in one line even if
        // the ship moves. The burrow is tested before each, as it may be destroyed during a pause.
        const Vec2 way = WayToShip(dug->Position());
        for (int i = 0; i < digging.amount && dug; ++i) {
            dug->OpenDoor();
            CallLeveret(dug->Position()).StartShoot(way, digging.speed);
            co_await WaitForSeconds(digging.pause);
        }
    }
}

// ---- third act: a spell

Routine Boss07Tutorial_Controller::SpeakSpell() {
    currentPhase = 3;
    CloseUp();
    CastShadow(true);
    // This also ends their ThrowOutOf routines, which stop once their burrow is gone. The spell
    // digs burrows of its own.
    for (const Spawned<Burrow>& one : burrows)
        if (one) one->SetUpDie();
    co_await MoveIn(moveDuration, home);
    const Spawned<Object> shield = &Bring(effects.shield, home);
    co_await WaitForSeconds(2);

    const Spawned<Object> charge = &Bring(effects.charge, charm->Position());
    co_await Pose("RaiseCharm");
    co_await WaitForSeconds(1.5f);
    Shake(8, spell.rumble);
    co_await WaitForSeconds(0.5f);
    co_await CircleWithBurrows();

    const Spawned<Object> sphere = &Bring(effects.sphere, charm->Position());
    Shake(16, spell.thunder);
    co_await WaitForSeconds(2);
    Bring(effects.enchant, charm->Position());
    co_await WaitForSeconds(1);

    co_await PoseUntilShot("Unleash");
    // Held by handles, because an effect may be gone before she lets go of it.
    for (const Spawned<Object>& kept : {charge, sphere, shield})
        if (kept) kept->Return();
    Bring(effects.nova, charm->Position());
    AudioManager::PlaySound("explosionBomb");
    co_await WaitForSeconds(0.4f);
    co_await BurstBurrows();
    co_await FinishPose();
    co_await Pose("LowerCharm");
    co_await WaitForSeconds(1);
    onSpellCast();
}

Routine Boss07Tutorial_Controller::CircleWithBurrows() {
    // The burst needs all of them within a few frames, so they are made ready during the long
    // charge: 8 burrows with 10 each would be 80, filled in 16 frames.
    Prepare(static_cast<size_t>(spell.burrows * spell.leverets));
    for (int i = 0; i < spell.burrows; ++i) {
        // The half step keeps 180 itself free: with 45 apart, the first is at 202.5 and the next
        // at 247.5.
        const float spoke = 180 + spell.apart * (static_cast<float>(i) + 0.5f);
        Burrow& dug = Dig(home + Direction(spoke) * spell.distance);
        dug.CloseUp();
        dug.StartRoutine(dug.CircleAround(&GetObject(), spell.rotation));
        co_await WaitForSeconds(0.1f);
    }
    co_await WaitForSeconds(1);
}

// All who live in them are free, and go after the ship.
Routine Boss07Tutorial_Controller::BurstBurrows() {
    GamePlayManager* run = GamePlayManager::Current();
    IMountController* ship = run ? run->Ship() : nullptr;
    // Set before the first leveret is free. Only CastShadow(false) takes it back, and only if the
    // shadow was on, so the shadow must be cast before this runs.
    if (ship) ship->SetImmortal(IMountController::Spellbound, true);
    // One burrow bursts each frame. As the loop waits in between, nothing may be added to burrows
    // until it is through.
    for (const Spawned<Burrow>& one : burrows) {
        if (!one) continue;
        const Vec2 at = one->Position();
        one->SetUpDie();
        // They leave all around, evenly: with 12, one every 30 degrees.
        for (int i = 0; i < spell.leverets; ++i)
            CallLeveret(at).FlyToPlayer(360 * static_cast<float>(i) / static_cast<float>(spell.leverets),
                                        Target());
        co_await NextFrame();
    }
}

void Boss07Tutorial_Controller::CastShadow(bool on) {
    GamePlayManager* run = GamePlayManager::Current();
    // A repeated call changes nothing, so it can be made freely at the start and on return. The
    // flag is set even when there is no run to dim.
    if (std::exchange(isShadowCast, on) == on || !run) return;
    if (run->backgroundManager) on ? run->backgroundManager->DimBG() : run->backgroundManager->UnDimBG();
    if (IMountController* ship = run->Ship(); ship && !on)
        ship->SetImmortal(IMountController::Spellbound, false);
}

// ---- whom she calls

Leveret& Boss07Tutorial_Controller::CallLeveret(Vec2 from) {
    return Summon<Leveret>(leveret, from, PartsLeft<Leveret>());
}

Burrow& Boss07Tutorial_Controller::Dig(Vec2 place) {
    Burrow& dug = Summon<Burrow>(burrow, place);
    Bring(effects.summonBall, place);
    AudioManager::PlaySound("bossSummon");
    CountLeft(burrows);
    burrows.emplace_back(&dug);
    return dug;
}

Vec2 Boss07Tutorial_Controller::WayToShip(Vec2 from) const {
    // A direction of length 1; without a target it is straight down.
    return Target() ? (Target()->Position() - from).Normalized() : Vec2(0, -1);
}

void Boss07Tutorial_Controller::Shake(float time, float intensity) {
    if (const GamePlayManager* run = GamePlayManager::Current(); run && run->shakeController)
        run->shakeController->SetUpShakeWorldPoint(time, intensity);
}

}  // namespace game
