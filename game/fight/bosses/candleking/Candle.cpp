/*
 * Moves a candle by one routine at a time, kept in `way`: it follows its slot, gathers at a place
 * or, once thrown, leaves the flight to its missile. Each start method stops the routine before
 * it, as two at once would both set the position.
 */
#include "game/fight/bosses/candleking/Candle.h"

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(Candle) { AUTHORED(missile); }

void Candle::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    BossPartController::Install(withHpLevel, withAtkLevel, withIndex);
    GetObject().SetDepth(-0.5f * static_cast<float>(withIndex));  // they overlap when they gather
}

void Candle::StartFollow(Object& slot, float smoothTime) {
    way.Stop();
    way = StartRoutine(Follow(&slot, smoothTime));
}

Routine Candle::Follow(Ref<Object> slot, float smoothTime) {
    // Ends by itself when the slot is gone; the velocity is carried from frame to frame for the
    // smoothing.
    for (Vec2 velocity; slot; co_await NextFrame())
        SetPosition(Smoothed(Position(), slot->Position(), velocity, smoothTime));
}

void Candle::StartGather(Vec2 place, float duration) {
    way.Stop();
    way = StartRoutine(Gather(place, duration));
}

Routine Candle::Gather(Vec2 place, float duration) {
    const Vec2 from = Position();
    for (float share = 0; share < 1;) {
        share += FrameDelta() / duration;
        SetPosition(Lerp(from, place, Eased(Ease::Smooth, share)));
        co_await NextFrame();
    }
}

void Candle::StartFlyToPlayer(int side, Object* ship) {
    way.Stop();
    const Vec2 straight = ship ? (ship->Position() - Position()).Normalized() : Vec2(0, -1);
    const auto aside = static_cast<float>(side);
    // For side -1 the push is between -0.2 and -1, so two candles thrown to different sides part
    // at once.
    missile->originDirection = straight + Vec2(Chance().Between(0.2f * aside, aside), 0);
    missile->target = ship;
    missile->Shoot(bulletSpeedMultiplierThisLevel);
    way = StartRoutine(WatchView(1));
}

}  // namespace game
