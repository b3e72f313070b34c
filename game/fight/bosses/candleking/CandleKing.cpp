/*
 * Runs a boss whose attacks are awaited one at a time and mostly share one ring of candles. Those
 * that need the ring fill its empty slots first, so they can follow each other in any order. Clips
 * call OnSummon, OnGather and OnThrow while a pose is awaited; these read members such as
 * gatheredAt, gathered and volleysLeft, which must therefore be set before the pose starts.
 */
#include "game/fight/bosses/candleking/CandleKing.h"

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/candleking/Candle.h"
#include "game/fight/bosses/candleking/CandleRing.h"
#include "game/fight/bosses/candleking/Lantern.h"

namespace game {

DESCRIBE(CandleKing) {
    AUTHORED(candle, lantern, ring, flame, home, moveAndShoot, throwCandles, throwLantern, throwRing);
    OPERATIONS(OnSummon, OnGather, OnThrow);
}

CandleKing::CandleKing() = default;
CandleKing::~CandleKing() = default;

void CandleKing::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    SetPosition({0, 10});
    liveRing = &Bring(ring, Position()).Get<CandleRing>();
    liveRing->centre = &GetObject();
    gathered.clear();
}

// ---- the fight

Routine CandleKing::Enter() {
    myAnimator->Play("Dark");
    co_await MoveIn(0.5f, home);
    co_await Pose("LightCrown");
}

Routine CandleKing::Attack() {
    static constexpr Routine (CandleKing::* attacks[])() = {
        &CandleKing::MoveAndShoot, &CandleKing::ThrowCandles, &CandleKing::ThrowLantern,
        &CandleKing::ThrowRing};
    for (int next = -1;;) {
        while (!Target()) co_await NextFrame();
        // Below phase 3 the limit is 2, so only MoveAndShoot and ThrowCandles can come up. The -1
        // at the start is no index and so rules none out.
        next = AnyBut(next, phase < 3 ? 2 : 4);
        co_await (this->*attacks[next])();
    }
}

// ---- he glides about, and his candles drip

// Always to the other half of the way.
static float Across(float present, float from, float to) {
    const float middle = (from + to) / 2;
    return present > 0 ? Chance().Between(from, middle) : Chance().Between(middle, to);
}

Routine CandleKing::MoveAndShoot() {
    const MoveAndShootCommand& how = moveAndShoot;
    co_await FillRing();
    liveRing->rotSpeed = Scaled(how.ringRotation);
    const int moves = how.moveCountMin + DrawBelow(how.moveCountMax - how.moveCountMin);
    for (int i = 0; i < moves; ++i) {
        const Vec2 at = Position();
        co_await MoveIn(how.moveDuration, {Across(at.x, how.positionMin.x, how.positionMax.x),
                                           Across(at.y, how.positionMin.y, how.positionMax.y)});
        myAnimator->Play("Command");
        co_await WaitForSeconds(how.delay);
        DripFire();
        co_await WaitForSeconds(Chance().Between(0.8f, 1));
    }
}

void CandleKing::DripFire() {
    // One sound for all the candles together, and none when the ring is empty.
    if (liveRing->Burning() > 0) AudioManager::PlaySound("bossAtk");
    for (const Spawned<Candle>& one : liveRing->candles) {
        if (!one) continue;
        one->Shoot();
        Throw(flame, one->Position(), 180, moveAndShoot.speedFlame);
    }
}

// ---- he gathers them in front of him, and throws them left and right

Routine CandleKing::ThrowCandles() {
    const ThrowCandlesCommand& how = throwCandles;
    co_await FillRing();
    co_await MoveIn(how.duration, {0, how.positionY});

    liveRing->rotSpeed = 0;
    gatheredAt = Position() - Vec2(0, 2.5f);
    co_await Pose("Gather");

    // From here on `gathered` holds the candles in the order in which they are thrown. Emptying
    // the ring frees its slots, so that FillRing below lights new ones there.
    gathered.assign(liveRing->candles.begin(), liveRing->candles.end());
    liveRing->candles = {};
    // The counter is a member because OnThrow has to know which volley is the last.
    for (volleysLeft = ScaledCount(how.repeatCount); volleysLeft > 0; --volleysLeft) co_await Pose("Throw");

    co_await FillRing();
    liveRing->rotSpeed = Scaled(moveAndShoot.ringRotation);
}

void CandleKing::OnGather(int slot) {
    AudioManager::PlaySound("bossAtk");
    // Slots go in mirrored pairs: of six, 0 goes with 5, 1 with 4 and 2 with 3.
    for (const int one : {slot, CandleRing::size - 1 - slot})
        if (const Spawned<Candle>& ready = liveRing->candles.at(one))
            ready->StartGather(gatheredAt, throwCandles.gatherDuration / bulletSpeedMultiplierThisLevel);
}

void CandleKing::OnThrow(int number) {
    AudioManager::PlaySound("bossAtk");
    ThrowCandle(-1);
    ThrowCandle(1);
    // Each call throws two candles. If that used up the last one, another is lit for the next
    // throw to find, except after throw 2 of the last volley, when it would be left over.
    const bool isVeryLast = volleysLeft == 1 && number == 2;
    if (gathered.empty() && !isVeryLast) gathered.emplace_back(&LightCandle(gatheredAt));
}

// A new one for each that is out.
void CandleKing::ThrowCandle(int side) {
    // An empty list gets a blank entry, which the next line fills just as it replaces a candle
    // that is gone.
    if (gathered.empty()) gathered.emplace_back();
    if (!gathered.front()) gathered.front() = &LightCandle(gatheredAt);
    gathered.front()->StartFlyToPlayer(side, Target());
    gathered.erase(gathered.begin());
}

// ---- he throws lanterns

Routine CandleKing::ThrowLantern() {
    const ThrowLanternCommand& how = throwLantern;
    co_await MoveIn(0.3f, {0, how.positionY});
    for (int left = ScaledCount(how.repeatCount); left > 0; --left) {
        const Spawned<Lantern> lit = &Summon<Lantern>(lantern, Position() + Vec2(0, how.above));
        AudioManager::PlaySound("bossChargeEnergy");
        co_await Pose("RaiseLantern");
        // The lantern can be gone by the end of the pose; then he gives up the rest of the attack,
        // not just this throw.
        if (!lit) {
            myAnimator->Play("Idle");
            co_await Seconds(0.5f);
            co_return;
        }
        lit->StartFlyToPlayer(how.speed * bulletSpeedMultiplierThisLevel);
        co_await Pose("ThrowLantern");
        co_await WaitForSeconds(0.1f);
    }
}

// ---- he throws the whole ring

Routine CandleKing::ThrowRing() {
    const ThrowRingCommand& how = throwRing;
    co_await FillRing();
    liveRing->rotSpeed = Scaled(how.ringRotation);
    co_await MoveIn(how.duration, {0, how.positionY});
    co_await Pose("RaiseRing");
    // Awaited, so that new candles are put into the ring only after its flight.
    co_await liveRing->FlyToPlayer(Target(), bulletSpeedMultiplierThisLevel);
    co_await Pose("LowerWings");
    co_await FillRing();
}

// ---- and lights new candles

Routine CandleKing::FillRing() {
    // With no candle left, the clip lights them in pairs through OnSummon. Otherwise the gaps are
    // filled one by one, 0.1 seconds apart.
    if (PartsLeft<Candle>() == 0) {
        liveRing->GetObject().SetLocalAngle(0);
        co_await Pose("Summon");
        co_return;
    }
    // A negative slot means that the ring is full and ends the loop, so each Put has to fill the
    // slot it is given.
    for (int slot; (slot = liveRing->FirstEmpty()) >= 0; co_await WaitForSeconds(0.1f))
        liveRing->Put(LightCandle(Position()), slot);
}

void CandleKing::OnSummon(int slot) {
    AudioManager::PlaySound("bossSummon");
    for (const int one : {slot, CandleRing::size - 1 - slot}) liveRing->Put(LightCandle(Position()), one);
}

Candle& CandleKing::LightCandle(Vec2 position) {
    // The number of candles already out serves as the index of the new one. Candle::Install turns
    // an index into a depth, -1 for index 2, which keeps gathered candles in layers.
    return Summon<Candle>(candle, position, PartsLeft<Candle>());
}

}  // namespace game
