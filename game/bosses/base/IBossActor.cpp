/*
 * Gives bosses their sense of time and movement, and restores their looks when they go back to the
 * pool. Waits and moves are stretched by the level's multipliers and by Pace, so one routine
 * serves every level.
 */
#include "game/bosses/base/IBossActor.h"

#include "engine/motion/Smooth.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(IBossActor) {}

// An inactive ship counts as none.
Object* IBossActor::PlayerShip() const {
    const GamePlayManager* run = GamePlayManager::Current();
    return run && run->ship && run->ship->IsActive() ? &run->ship->GetObject() : nullptr;
}

Routine IBossActor::WaitForSeconds(float duration) {
    // With a multiplier of 2 and a pace of 1, a wait of 1 second is over after half a second.
    for (float time = 0; time < duration; time += attackSpeedMulplierThisLevel * FrameDelta() * Pace())
        co_await NextFrame();
}

Routine IBossActor::MoveIn(float duration, Vec2 to) {
    const Vec2 from = Position();
    for (float share = 0; share < 1; co_await NextStep()) {
        share += moveSpeedMultiplierThisLevel * Pace() * FrameTime::step / duration;
        SetPosition(Lerp(from, to, Eased(Ease::Smooth, share)));
    }
}

Routine IBossActor::MoveAtSpeed(float speed, Vec2 to) {
    do {
        co_await NextStep();
        const float reach = moveSpeedMultiplierThisLevel * speed * FrameTime::step * Pace();
        // The loop ends only at the exact goal, so the last step has to land on it and not pass
        // it.
        SetPosition(Towards(Position(), to, reach));
    } while (Position() != to);
}

void IBossActor::OnCreated() {
    IEnemyController::OnCreated();
    // Remembered once, at creation, for OnReturned to put back.
    authoredScale = GetObject().LocalScale();
    authoredLayer = GetObject().layer;
}

// Whatever the last fight did to it is forgotten.
void IBossActor::OnReturned() {
    IEnemyController::OnReturned();
    GetObject().SetLocalScale(authoredScale);
    GetObject().layer = authoredLayer;
    if (figure) figure->opacity = 1;
    if (myAnimator) myAnimator->SetEnabled(true);
}

}  // namespace game
