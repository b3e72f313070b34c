/*
 * Runs the fight of a drifting boss: Enter drops it in, then each Round plays the present attack,
 * draws the next and drifts through a pause. Derived classes supply Play and can build it from
 * Adrift, Repeat and the dashes. Fire finds a gun by its name and shoots it.
 */
#include "game/fight/bosses/minis/WanderingBoss.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/core/Chance.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(WanderingBoss) {
    AUTHORED(moveSpeed, moveSpeedQuickMultiplier, delayBetweenAttackBehaviors, positionXMax, positionYRange,
             attacks);
    OPERATIONS(Fire);
}

Routine WanderingBoss::Enter() {
    present = 0;
    co_await NextStep();
    GetObject().JumpTo({0, 10});
    co_await MiniBoss::Arrive();
    co_await Seconds(1);
}

Routine WanderingBoss::Round() {
    co_await Play(present);
    present = DrawAttack(present);
    // The pause is that of the attack just drawn, so a subclass can lengthen the wait before a
    // particular one.
    co_await Adrift(WaitForSeconds(PauseBefore(present)));
}

void WanderingBoss::Fire(const std::string& gun) {
    const Object* named = GetObject().FindDescendant(gun);
    auto* found = named ? named->Find<IGunController>() : nullptr;
    if (!found) return LogError(Format("{0} has no gun \"{1}\"", GetObject().name, gun));
    found->SetUpShot();
}

Routine WanderingBoss::Adrift(Routine part) {
    const Rect zone{{-positionXMax, positionYRange.min}, {positionXMax, positionYRange.max}};
    co_await Any({std::move(part), Drift(moveSpeed, zone)});
}

Routine WanderingBoss::Repeat(Symbol pose, Range times, float perSecond) {
    for (int left = DrawWhole(times); left > 0; --left) {
        myAnimator->Play(pose);
        // This waits after the last pose too, so the caller goes on only when that interval is
        // over.
        co_await WaitForAttackByAttackSpeed(perSecond);
    }
}

Routine WanderingBoss::DashAboveShip() {
    const Object* ship = Target();
    return DashTo({ship ? ship->Position().x : 0, positionYRange.max});
}

}  // namespace game
