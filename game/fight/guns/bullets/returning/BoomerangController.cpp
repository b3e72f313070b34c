/*
 * Reaching the destination starts Return, which brakes, turns to WayBack, speeds up again and
 * hands over to ComeBack. Subclasses replace those last two and keep the braking. The throwing gun
 * may vanish at any moment, so it is looked up through Thrower each time it is needed.
 */
#include "game/fight/guns/bullets/returning/BoomerangController.h"

#include "engine/scene/World.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/patterns/GunBoomerangController.h"

namespace game {

DESCRIBE(BoomerangController) {}

void BoomerangController::OnInstalled() {
    // Null if another type of gun fired it; it then behaves as if its thrower were gone.
    gun = dynamic_cast<GunBoomerangController*>(bulletInfo.whichGun.Get());
}

void BoomerangController::OnDestination() {
    Halt();
    StartRoutine(Return());
}

const GunBoomerangController* BoomerangController::Thrower() const {
    return gun && gun->IsActive() ? gun.Get() : nullptr;
}

void BoomerangController::Advance(float pace) {
    SetPosition(Position() + Direction(Compass().Angle()) * (speed * pace * World::Current().time.delta));
}

Routine BoomerangController::Return() {
    constexpr int steps = 30;
    // The pace falls from 30/30 to 1/30, so braking covers as much as 15.5 steps at full speed.
    // Speeding up below runs from 1/30 to 29/30 and covers 14.5.
    for (int left = steps; left > 0; --left) {
        co_await NextStep();
        Advance(static_cast<float>(left) / steps);
    }
    Compass().SetAngle(WayBack());
    co_await Seconds(0.1f);
    for (int passed = 1; passed < steps; ++passed) {
        co_await NextStep();
        Advance(static_cast<float>(passed) / steps);
    }
    co_await ComeBack();
}

float BoomerangController::WayBack() const {
    return Thrower() ? AngleOf(Thrower()->Position() - Position()) : Compass().Angle() + 180;
}

Routine BoomerangController::ComeBack() {
    for (bool isBack = false; !isBack;) {
        co_await NextStep();
        const GunBoomerangController* thrower = Thrower();
        if (thrower)
            TurnCompass(AngleOf(thrower->Position() - Position()),
                        rotSpeed < 0 ? 360 : rotSpeed * World::Current().time.delta);
        Advance();
        // With a thrower, touching its catching area ends the flight; without one, leaving the
        // battle area grown by 1 does.
        isBack = thrower ? thrower->CatchingArea().Overlaps(Rect::Around(Position(), bodyInfo.bodySize))
                         : !BattleArea().Grown(1).Contains(Position());
    }
    SelfDestruction();
}

}  // namespace game
