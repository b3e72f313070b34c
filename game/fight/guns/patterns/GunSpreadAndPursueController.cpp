/*
 * Sends one bullet to each anchor point, from where it flies on or goes after the target.
 * BeginShot prepares the points: with a radius it replaces the list by a ring, otherwise it leaves
 * the list alone. FireShot then walks the list, and FireTo works out the flight of each bullet.
 * Only ringTurned links one ring to the next, until ResetData clears it.
 */
#include "game/fight/guns/patterns/GunSpreadAndPursueController.h"

#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(GunSpreadAndPursueController) {
    AUTHORED(anchorPoints, radiusOfRing, timeDelayToPursue, dTime, defaultRotation, isPursue, isSuperShot);
}

void GunSpreadAndPursueController::ResetData() {
    GunController::ResetData();
    ringTurned = 0;
}

void GunSpreadAndPursueController::BeginShot() {
    if (radiusOfRing <= 0 || numerOfBulletPerWave < 1) return;
    const float step = 360 / static_cast<float>(numerOfBulletPerWave);
    anchorPoints.clear();
    for (int i = 0; i < numerOfBulletPerWave; ++i)
        anchorPoints.push_back(
            {.point = Direction(ringTurned + step * static_cast<float>(i)) * radiusOfRing});
    // Alternates between 0 and half a step: with 8 bullets the step is 45, so the rings begin at
    // 0, 22.5, 0 and so on.
    ringTurned = ringTurned == 0 ? step / 2 : 0;
}

Routine GunSpreadAndPursueController::FireShot() {
    FindTarget();
    // Guns that were made faster send them faster, too.
    const float rate = Basic(GunValue::attackSpeed);
    // The pause shrinks as the basic attack speed rises above that in gunValueDetail: a dTime of
    // 0.1 with atkSpeed 2 and a rate of 4 gives 0.05. Without a positive rate, dTime is used as it
    // is.
    const float pause = rate > 0 ? dTime * gunValueDetail.atkSpeed / rate : dTime;
    for (size_t i = 0; i < anchorPoints.size(); ++i) {
        if (radiusOfRing <= 0 || i == 0) ShowShot();  // a flower opens with one sound
        FireTo(anchorPoints[i], static_cast<int>(i));
        // With dTime 0 the loop doesn't wait, so all the bullets leave in the same frame.
        if (dTime > 0) co_await PauseInShot(pause);
    }
}

void GunSpreadAndPursueController::FireTo(const AnchorPointToStartPursue& anchor, int index) {
    const Vec2 scatter{anchor.localPosRandomX.Draw(Chance()), anchor.localPosRandomY.Draw(Chance())};
    const Vec2 firstPoint = Position() + anchor.point + scatter;
    const float heading = radiusOfRing > 0 ? AngleOf(anchor.point) : GetObject().Angle();
    BulletController& bullet = CreateBullet(index, Position(), heading);
    // The range counts from the first point, not from the gun, and the direction ignores how the
    // gun is turned.
    bullet.destination = firstPoint + Direction(defaultRotation) * CurrentRangeShot();
    if (isSuperShot) bullet.bulletInfo.style = IBulletInfo::BulletStyle::SuperShot;
    // Faster bullets also wait less at their point: 1 second at a multiplier of 2 becomes 0.5. A
    // multiplier of 0 or less leaves the delay unchanged, which avoids dividing by zero.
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
