/*
 * Keeps candles in six numbered slots and moves them as one. The ring turns each frame and follows
 * centre each step, unless the missile is carrying it. FlyToPlayer hands it over to the missile
 * and destroys the candles left once it is out of view; OnReturned empties slots, centre and speed
 * for the next use.
 */
#include "game/fight/bosses/candleking/CandleRing.h"

#include "engine/motion/Smooth.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(CandleRing) { AUTHORED(missile); }

int CandleRing::Burning() const {
    return static_cast<int>(std::ranges::count_if(candles, [](const auto& candle) { return bool(candle); }));
}

int CandleRing::FirstEmpty() const {
    const auto empty = std::ranges::find_if_not(candles, [](const auto& candle) { return bool(candle); });
    return empty == candles.end() ? -1 : static_cast<int>(empty - candles.begin());
}

void CandleRing::Put(Candle& candle, int slot) {
    // at() throws for a slot out of range, so a -1 from FirstEmpty has to be caught before it
    // comes here.
    candles.at(slot) = &candle;
    candle.StartFollow(GetObject().Child(slot), 0.2f);
}

void CandleRing::OnFrame() {
    GetObject().SetLocalAngle(GetObject().LocalAngle() + rotSpeed * FrameTime::realFrame);
}

void CandleRing::OnStep() {
    if (centre && !missile->IsFlying()) SetPosition(centre->Position());
}

Routine CandleRing::FlyToPlayer(Ref<Object> ship, float speedMultiplierByLevel) {
    missile->originDirection = {0, -1};
    missile->target = ship.Get();
    missile->Shoot(speedMultiplierByLevel);
    const auto isAway = [this] {
        const Rect view = BattleArea();
        const Vec2 at = Position();
        return at.x < view.min.x - 4 || at.x > view.max.x + 4 || at.y < view.min.y - 6;
    };
    while (!isAway()) co_await NextFrame();
    // Walks a copy, so that a change to candles while one is destroyed can't upset the loop.
    for (const Spawned<Candle>& candle : std::array(candles))
        if (candle) candle->DestroyEnemy();
    missile->StopMove();
    GetObject().SetLocalAngle(0);
}

void CandleRing::OnReturned() {
    candles = {};
    centre = nullptr;
    rotSpeed = 0;
}

}  // namespace game
