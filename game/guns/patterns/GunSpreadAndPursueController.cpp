/*
 * Sends one bullet for each anchor point, in the order of the list, by way of a scattered first
 * point. FireShot calls FindTarget once, before the first bullet, and FireTo gives each bullet its
 * route, timing and range together with the target locked at that moment.
 */
#include "game/guns/patterns/GunSpreadAndPursueController.h"

#include "game/core/Chance.h"
#include "game/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(GunSpreadAndPursueController) {
    AUTHORED(anchorPoints, timeDelayToPursue, dTime, defaultRotation, isPursue, isSuperShot);
}

Routine GunSpreadAndPursueController::FireShot() {
    FindTarget();
    // Guns that were made faster send them faster, too.
    const float rate = Basic(GunValue::attackSpeed);
    // With dTime 0.1, atkSpeed 2 and a rate of 4 the pause is 0.05. A rate of 0 can't divide, so
    // dTime stays as it is.
    const float pause = rate > 0 ? dTime * gunValueDetail.atkSpeed / rate : dTime;
    for (size_t i = 0; i < anchorPoints.size(); ++i) {
        ShowShot();
        FireTo(anchorPoints[i], static_cast<int>(i));
        // With a dTime of 0 the routine doesn't wait, and all the bullets leave in the same frame.
        if (dTime > 0) co_await PauseInShot(pause);
    }
}

void GunSpreadAndPursueController::FireTo(const AnchorPointToStartPursue& anchor, int index) {
    const Vec2 scatter{anchor.localPosRandomX.Draw(Chance()), anchor.localPosRandomY.Draw(Chance())};
    const Vec2 firstPoint = Position() + anchor.point + scatter;
    BulletController& bullet = CreateBullet(index, Position(), GetObject().Angle());
    bullet.destination = firstPoint + Direction(defaultRotation) * CurrentRangeShot();
    if (isSuperShot) bullet.bulletInfo.style = IBulletInfo::BulletStyle::SuperShot;
    bullet.SetUpMoveToFirstPointAndShot(
        {.firstPoint = firstPoint,
         .timeDelayToShot = speedOfBulletMultiplierByLevel > 0
                                ? timeDelayToPursue / speedOfBulletMultiplierByLevel
                                : timeDelayToPursue,
         .rangeShot = CurrentRangeShot(),
         .orientate = orientate,
         .isPursue = isPursue,
         .toFirstPoint = Ease::OutCircle,
         .toShot = easing},
        targetLocked.Get());
}

}  // namespace game
