/*
 * Fights with candles on a ring around him, and with sparks and feathers from his own guns. Attack
 * draws the steps by phase, and those that use the ring refill it through FillRing first. Pose
 * plays a clip and waits for it, while the clip calls OnSummon, OnGather, OnThrow or OnBeat to
 * make the pose take effect. A candle stays in the list of candles wherever it goes, and its
 * onGone hook takes it out of list and ring. PutAway clears away all of it, at death and on
 * return.
 */
#include "game/bosses/candleking/CandleKing.h"

#include "game/bosses/base/BossBulletController.h"
#include "game/bosses/base/IGunOfBossController.h"
#include "game/bosses/candleking/Candle.h"
#include "game/bosses/candleking/CandleRing.h"
#include "game/bosses/candleking/Lantern.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(CandleKing) {
    AUTHORED(candle, lantern, ring, flame, home, moveAndShoot, throwCandles, throwRing, throwLantern,
             beatWings, blaze, feathers, sparks, wingL, wingR);
    OPERATIONS(OnSummon, OnGather, OnThrow, OnBeat);
}

// Defined here, where the types that the header only declares are complete.
CandleKing::CandleKing() = default;
CandleKing::~CandleKing() = default;

void CandleKing::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    SetPosition({0, 10});
    // Taken anew for each fight, since PutAway gives the ring back.
    liveRing = &Pool::Named(PoolName::boss).Take(ring, Position()).Get<CandleRing>();
    for (const auto& gun : {feathers, sparks}) gun->Install(atkLevel, bulletSpeedMultiplierThisLevel);
}

// ---- the fight

Routine CandleKing::Enter() {
    canBeDamaged = false;
    liveRing->centre = &GetObject();
    myAnimator->Play("Dark");
    co_await MoveIn(0.5f, home);
    co_await Pose("LightCrown");
}

Routine CandleKing::Attack() {
    co_await NextStep();
    canBeDamaged = true;
    // No draw gives -1, so the first step is free. fury is the phase he last raged about: a jump
    // from 1 to 3 within one step brings a single rage.
    for (int last = -1, fury = 1;;) {
        while (!PlayerShip()) co_await NextFrame();
        if (phase > fury) {
            fury = phase;
            myAnimator->SetBool("Furious", fury == 3);
            co_await Pose("Rage");
        }

        // Draws until the step differs from the last one. Before phase 3 there are only two to
        // choose from, so they simply alternate; phase 3 adds the lantern and the ring.
        int next = last;
        while (next == last) next = DrawBelow(phase < 3 ? 2 : 4);
        last = next;
        switch (next) {
            case 0:
                co_await MoveAndShoot();
                break;
            case 1:
                co_await ThrowCandles();
                break;
            case 2:
                co_await ThrowLantern();
                break;
            case 3:
                co_await ThrowRing();
                break;
        }
        // Reads the phase after the step, so one reached during it already brings its extra
        // attack, ahead of the rage.
        if (phase == 2) co_await BeatWings();
        if (phase == 3) co_await Blaze();
    }
}

Routine CandleKing::Pose(Symbol clip) {
    myAnimator->Play(clip);
    co_await myAnimator->Played(clip);
}

void CandleKing::Turn(Range rotation) { liveRing->rotSpeed = Scaled(rotation); }

// ---- candles

Candle& CandleKing::CreateCandle(Vec2 position) {
    auto& made = Spawn<Candle>(candle, position);
    // Hooked up before Install and Run, so that an end at any later time is noticed. The ring may
    // be gone by then, hence the check.
    made.onGone.Add(this, [this, gone = &made] {
        if (liveRing) liveRing->Remove(*gone);
        std::erase_if(candles, [gone](const auto& one) { return one.Get() == gone; });
    });
    // The index is the number of candles before this one, so the first gets 0.
    made.Install(hpLevel, atkLevel, static_cast<int>(candles.size()));
    candles.push_back(&made);
    made.Run();
    return made;
}

void CandleKing::LightCandle(int slot) {
    // A slot that is taken or out of range is passed over, so clips may ask twice for the same
    // one.
    if (slot >= 0 && slot < CandleRing::size && !liveRing->candles[slot])
        liveRing->Put(CreateCandle(Position()), slot, 0.2f);
}

Routine CandleKing::FillRing() {
    // With no candle left at all, lighting them is up to the calls of OnSummon during the clip;
    // otherwise the gaps are filled one by one below.
    if (candles.empty()) {
        liveRing->GetObject().SetLocalAngle(0);
        co_await Pose("Summon");
        co_return;
    }
    // Searches afresh after each pause, so a candle lost in the meantime is replaced too. A
    // negative slot means that the ring is full.
    for (int slot; (slot = liveRing->FirstEmpty()) >= 0;) {
        LightCandle(slot);
        co_await WaitForSeconds(0.1f);
    }
}

void CandleKing::OnSummon(int slot) {
    LightCandle(slot);
    // In a ring of six, slot 0 goes with 5, 1 with 4 and 2 with 3.
    LightCandle(CandleRing::size - 1 - slot);
    AudioManager::PlaySound("bossSummon");
}

// ---- he glides about, and they drip

// Always to the other half of the way.
static float Across(float present, float from, float to) {
    const float middle = (from + to) / 2;
    // For x between -2 and 2, he goes from 1 to somewhere between -2 and 0.
    return present > 0 ? Chance().Between(from, middle) : Chance().Between(middle, to);
}

Routine CandleKing::MoveAndShoot() {
    const MoveAndShootCommand& how = moveAndShoot;
    co_await FillRing();
    Turn(how.ringRotation);
    // With 2 and 5 this gives 2, 3 or 4 moves.
    const int moves = how.moveCountMin + DrawBelow(how.moveCountMax - how.moveCountMin);
    for (int i = 0; i < moves; ++i) {
        const Vec2 at = Position();
        co_await MoveIn(how.moveDuration, {Across(at.x, how.positionMin.x, how.positionMax.x),
                                           Across(at.y, how.positionMin.y, how.positionMax.y)});
        myAnimator->Play("Command");
        co_await WaitForSeconds(how.delay);
        DripFire();
        // Two arcs in phase 1, three from phase 2 on. It is not waited for, so he may move on
        // while the last arcs are still to come.
        StartRoutine(CastSparks(std::clamp(phase, 1, 2) + 1));
        co_await WaitForSeconds(Chance().Between(0.8f, 1));
    }
}

void CandleKing::DripFire() {
    // Forgets the drops that are gone, or the list would grow through the whole fight.
    std::erase_if(drops, [](const auto& drop) { return !drop; });
    bool anyFired = false;
    for (const Spawned<Candle>& one : liveRing->candles) {
        if (!one) continue;
        one->Shoot();
        auto& drop =
            Pool::Named(PoolName::boss).Take(flame, one->Position(), 180).Get<BossBulletController>();
        drop.speed = moveAndShoot.speedFlame * bulletSpeedMultiplierThisLevel;
        // The point lies straight below the candle, so these are not aimed at the ship.
        drop.Install(drop.bulletInfo, one->Position() - Vec2(0, 12));
        drop.SetUpMove();
        drops.push_back(&drop);
        anyFired = true;
    }
    if (anyFired) AudioManager::PlaySound("bossAtk");
}

// Arcs whose middle flies at the ship, each in the gaps of the one before.
Routine CandleKing::CastSparks(int arcs) {
    const Vec2 from = Position() - Vec2(0, 0.9f);
    const Object* ship = PlayerShip();
    // Taken once, so later arcs do not follow the ship.
    const float aim = ship ? AngleOf(ship->Position() - from) : 180;
    const int count = ScaledCount(moveAndShoot.sparks);
    for (int arc = 0; arc < arcs; ++arc) {
        for (int i = arc; i < count; ++i) {
            // With a count of 9 the first arc runs from -4 to 4 steps, the second from -3.5 to
            // 3.5: one spark fewer, shifted by half a gap. At 14 degrees a step, that is 7.
            const float off = static_cast<float>(i) - static_cast<float>(count - 1 + arc) / 2;
            sparks->Fire(from, aim + off * moveAndShoot.sparksApart);
        }
        co_await WaitForSeconds(0.45f);
    }
}

// ---- he throws them, left and right

Routine CandleKing::ThrowCandles() {
    const ThrowCandlesCommand& how = throwCandles;
    co_await FillRing();
    co_await MoveIn(how.duration, {0, how.positionY});

    liveRing->rotSpeed = 0;
    gatheredAt = Position() - Vec2(0, 2.5f);
    // OnGather acts only while this is set, so a call from a clip at another time does nothing.
    isGathering = true;
    StartRoutine(CastSparks(2));
    co_await Pose("Gather");
    isGathering = false;

    // The ring is emptied after the handover, so its slots are free for new candles while the old
    // ones are thrown. Empty slots come along as empty entries, which ThrowCandle fills.
    gathered.assign(liveRing->candles.begin(), liveRing->candles.end());
    liveRing->candles = {};
    isThrowing = true;
    for (int left = ScaledCount(how.repeatCount); left > 0; --left) {
        // Tells OnThrow that no further candle has to be made ready after this volley.
        isLastVolley = left == 1;
        StartRoutine(CastSparks(1));
        co_await Pose("Throw");
    }
    isThrowing = false;

    co_await FillRing();
    // The ring was stopped for the gathering and has to be set turning again.
    Turn(moveAndShoot.ringRotation);
}

void CandleKing::OnGather(int slot) {
    if (!isGathering) return;
    // The slot has to lie within the ring, since at() does not let others pass. A higher bullet
    // speed shortens the gathering: 0.4 seconds at a multiplier of 2 become 0.2.
    for (const int one : {slot, CandleRing::size - 1 - slot})
        if (const Spawned<Candle>& ready = liveRing->candles.at(one))
            ready->StartGather(gatheredAt, throwCandles.gatherDuration / bulletSpeedMultiplierThisLevel);
    AudioManager::PlaySound("bossAtk");
}

void CandleKing::OnThrow(int number) {
    if (!isThrowing) return;
    ThrowCandle(-1, false);
    // Each call throws a pair, left one first. Only the right one of the second call in the last
    // volley is the very last.
    ThrowCandle(1, isLastVolley && number == 2);
    AudioManager::PlaySound("bossAtk");
}

void CandleKing::ThrowCandle(int side, bool isVeryLast) {
    // An empty list gets an empty entry, and an empty entry gets a new candle, so there is one to
    // throw even if the waiting one was shot out.
    if (gathered.empty()) gathered.emplace_back();
    if (!gathered.front()) gathered.front() = &CreateCandle(gatheredAt);
    gathered.front()->StartFlyToPlayer(side, PlayerShip());
    gathered.erase(gathered.begin());
    // Puts the next one in place at once, so it is seen waiting; after the very last throw it
    // would be left over.
    if (gathered.empty() && !isVeryLast) gathered.emplace_back(&CreateCandle(gatheredAt));
}

// ---- in his last phase: lanterns, and the whole ring

Routine CandleKing::ThrowLantern() {
    const ThrowLanternCommand& how = throwLantern;
    co_await MoveIn(0.3f, {0, how.positionY});
    for (int left = ScaledCount(how.repeatCount); left > 0; --left) {
        Lantern& made = Spawn<Lantern>(lantern, Position() + Vec2(0, how.above));
        // The lantern can be blown out by a skill during the pose, so from there on it is reached
        // through this handle and not through made.
        const Spawned<Lantern> thrown = &made;
        made.Install(hpLevel, atkLevel, 0);
        made.Run();
        AudioManager::PlaySound("bossChargeEnergy");
        co_await Pose("RaiseLantern");
        if (!thrown) {
            myAnimator->Play("Idle");
            co_await Seconds(0.5f);
            // Losing one lantern ends the whole step, even with throws left.
            break;
        }
        thrown->StartFlyToPlayer(how.speed * bulletSpeedMultiplierThisLevel);
        StartRoutine(CastSparks(1));
        co_await Pose("ThrowLantern");
        co_await WaitForSeconds(0.1f);
    }
}

Routine CandleKing::ThrowRing() {
    const ThrowRingCommand& how = throwRing;
    co_await FillRing();
    Turn(how.ringRotation);
    co_await MoveIn(how.duration, {0, how.positionY});
    co_await Pose("RaiseRing");
    // Waits for the end of the flight; only then are the wings lowered and the lost candles
    // replaced.
    co_await liveRing->FlyToPlayer(PlayerShip(), bulletSpeedMultiplierThisLevel);
    co_await Pose("LowerWings");
    co_await FillRing();
}

// ---- his own weapons: feathers and the crown

Routine CandleKing::BeatWings() {
    StartRoutine(CastSparks(2));
    co_await MoveIn(0.5f, home);
    for (int beat = 0; beat < beatWings.beats; ++beat) co_await Pose(beat % 2 ? "BeatRight" : "BeatLeft");
}

// Not waited for, so the clip goes on while the feathers leave one by one.
void CandleKing::OnBeat(int side) { StartRoutine(SweepFeathers(side)); }

Routine CandleKing::SweepFeathers(int side) {
    const BeatWingsCommand how = beatWings;
    AudioManager::PlaySound("bossMove");
    for (int i = 0; i < how.feathers; ++i) {
        // Seven feathers from 176 to 246 degrees are about 11.7 apart. The lower bound of 1 keeps
        // a single feather from dividing by zero.
        const float heading = Lerp(how.headings.min, how.headings.max,
                                   static_cast<float>(i) / static_cast<float>(std::max(how.feathers - 1, 1)));
        const Object& wing = side < 0 ? *wingL : *wingR;
        // Worked out for each feather, because the wing moves on during the pauses.
        const Vec2 tip = wing.Place() * Vec2(1.4f * static_cast<float>(side), 0.1f);
        feathers->Fire(tip, side < 0 ? heading : -heading);
        co_await WaitForSeconds(0.03f);
    }
}

Routine CandleKing::Blaze() {
    co_await FillRing();
    co_await MoveIn(0.5f, home);
    co_await Pose("RaiseCrown");
    // Counted after the pose, so candles shot out while he moves and raises the crown are already
    // missing. With none left, the attack is off.
    if (liveRing->Burning() == 0) {
        co_await Pose("Fizzle");
        co_return;
    }
    myAnimator->Play("Blaze");
    float turned = 0;
    // 3.2 seconds in pauses of 0.32 make about ten rounds. The pause has to be above zero, or this
    // would not end.
    for (float left = blaze.duration; left > 0; left -= blaze.pause) {
        for (int petal = 0; petal < blaze.petals; ++petal)
            sparks->Fire(Position(),
                         turned + 360 * static_cast<float>(petal) / static_cast<float>(blaze.petals));
        for (const Spawned<Candle>& one : liveRing->candles) {
            if (!one) continue;
            // Two sparks per candle, to both sides of the way out from him. They start together
            // and open by 18 degrees more each round.
            const float outwards = AngleOf(one->Position() - Position());
            sparks->Fire(one->Position(), outwards + turned);
            sparks->Fire(one->Position(), outwards - turned);
        }
        AudioManager::PlaySound("bossFire");
        // Ten petals lie 36 degrees apart, so with 9 a round the fifth ring falls on the
        // directions of the first.
        turned += blaze.turn;
        co_await WaitForSeconds(blaze.pause);
    }
    co_await Pose("LowerWings");
}

// ---- the end

void CandleKing::DestroyAll() {
    IBossController::DestroyAll();
    PutAway();
}

// Runs at death and again on return, so it has to cope with what is already gone.
void CandleKing::PutAway() {
    // Goes over a copy, as the onGone hook of a candle erases it from the list.
    for (const Spawned<Candle>& one : std::vector(candles))
        if (one) one->DestroyEnemy();
    for (const Spawned<BossBulletController>& drop : drops)
        if (drop) drop->SelfDestruction();
    for (const auto& gun : {feathers, sparks})
        if (gun) gun->StartClearAllBullets();
    if (liveRing) liveRing->GetObject().Return();
    candles.clear();
    drops.clear();
    gathered.clear();
    // With the flags down, late calls from a clip do nothing, and the next fight starts without
    // them.
    isGathering = isThrowing = isLastVolley = false;
}

void CandleKing::OnReturned() {
    IBossController::OnReturned();
    PutAway();
}

}  // namespace game
