/*
 * Draws a vertical warning line, holds or slides it for a set time, then calls back once and fades
 * out. Install must come before Move, which starts the routine only the first time after a return
 * to the pool. OnReturned clears the line, the callback and that flag, so that the next use starts
 * fresh.
 */
#include "game/fight/bosses/warnings/MeteorWarningController.h"

#include "engine/motion/Looks.h"
#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"
#include "game/fight/combat/FindTargetController.h"

namespace game {

DESCRIBE(MeteorWarningController) { AUTHORED(myLine, limX); }

static constexpr float height = 4.3f, endOfLine = 6;

void MeteorWarningController::Install(TypeMeteor type, float delay, int index, Vec2 place,
                                      std::function<void(MeteorWarningController&)> call) {
    myTypeMeteor = type;
    timeDelayToSpawn = delay;
    spawnPos = place;
    onFinished = std::move(call);
    GetObject().SetDepth(-0.1f * static_cast<float>(index));
}

void MeteorWarningController::OnReturned() {
    EffectController::OnReturned();
    SetPosition({0, 10});  // out of sight
    myLine->points.clear();
    myLine->color.a = 1;
    onFinished = nullptr;
    hasBegun = false;
}

Routine MeteorWarningController::Move() {
    // The exchange sets the flag and yields its old value, so a second call gets an empty routine.
    return std::exchange(hasBegun, true) ? Routine() : StartRoutine(DoActionMove());
}

void MeteorWarningController::Place(float x) {
    SetPosition({x, height});
    myLine->points = {{x, endOfLine}, {x, -endOfLine}};
}

Routine MeteorWarningController::DoActionMove() {
    using enum TypeMeteor;
    const bool isAimed = myTypeMeteor == Orientate || myTypeMeteor == OrientateAndPursue;
    const bool pursues = myTypeMeteor == Pursue || myTypeMeteor == OrientateAndPursue;
    const Object* aimedAt = FindTargetController::FindPlayer();
    // The place of Install counts only for Custom, and of it only x. An aimed line without a ship
    // stands at 0; the other types draw from limX.
    Place(myTypeMeteor == Custom ? spawnPos.x
          : isAimed              ? (aimedAt ? aimedAt->Position().x : 0)
                                 : limX.Draw(Chance()));
    for (float time = 0; time < timeDelayToSpawn; time += FrameTime::step) {
        co_await NextStep();
        constexpr float speed = 3;
        // The step goes along the slanted way to the ship, and only its x is kept. With the ship 3
        // across and 4 below, 3 units a second become 1.8 sideways.
        if (const Object* ship = FindTargetController::FindPlayer(); ship && pursues)
            Place(Towards(Position(), ship->Position(), speed * FrameTime::step).x);
    }
    // Taken out of the member first, so it can run only once and stays whole if the call resets
    // this object.
    if (const auto call = std::exchange(onFinished, nullptr)) call(*this);
    FadeOut();
}

void MeteorWarningController::FadeOut() {
    myLine->color.a = 1;
    FadeTo(*myLine, 0, 0.2f).Then(this, [this] { SelfDestruction(); });
}

void MeteorWarningController::StopAllCoroutineAndSelfDestruction() {
    // Stops the countdown before it can reach the callback.
    StopRoutines();
    onFinished = nullptr;
    FadeOut();
}

}  // namespace game
