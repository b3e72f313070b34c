/*
 * Both guns move their heading across an arc in equal steps: the spiral gun within one shot, the
 * auto-rotating gun from one shot to the next. BeginShooting has to run first, since it sets the
 * first heading and the signed step that FireShot then uses and carries on from shot to shot.
 */
#include "game/fight/guns/patterns/GunSpiralController.h"

#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(GunSpiralController) {
    AUTHORED(styteRotate, degreeStart, angleZ, dTimeRotate, dyStartOfBullet, shotChangeStyleRotate,
             rotateSpeedOfBullet);
}
DESCRIBE(GunNormalAutoRotateController) {
    AUTHORED(styteRotate, degreeStart, angleZ, numBulletInARound, shotChangeStyleRotate);
}

// From one heading to the next of so many across the arc.
static float StepOf(float arc, int count, StyteRotate way) {
    // Both ends of the arc get a heading, so there is one gap fewer than headings: 90 degrees with
    // 4 bullets gives steps of 30. The lower bound of 1 avoids a division by zero for a single
    // bullet.
    const float step = arc / static_cast<float>(std::max(count - 1, 1));
    return way == StyteRotate::clockwise ? -step : step;
}

void GunSpiralController::BeginShooting() {
    StyteRotate way = styteRotate;
    angle = degreeStart;
    if (way == StyteRotate::any && Chance().Below(2) == 0) {
        way = StyteRotate::clockwise;
    } else if (way == StyteRotate::any) {
        // Starts at the far end and turns back up, so both draws cover the same arc: with
        // degreeStart 0 and angleZ 90, one goes from 0 to -90, the other from -90 to 0.
        angle -= angleZ;
    }
    step = StepOf(angleZ, numerOfBulletPerWave, way);
    curve = step < 0 ? -rotateSpeedOfBullet : rotateSpeedOfBullet;
}

Routine GunSpiralController::FireShot() {
    const float start = angle;
    if (numerOfBulletPerWave > 0) ShowShot();
    for (int i = 0; i < numerOfBulletPerWave; ++i) {
        GetObject().SetAngle(angle);
        BulletController& bullet = CreateBullet(i, Position() + Direction(angle) * dyStartOfBullet, angle);
        if (curve != 0) bullet.curve = curve * speedOfBulletMultiplierByLevel;
        bullet.SetUpMove(easing);
        angle += step;
        co_await PauseInShot(dTimeRotate / speedInShot);
    }
    if (shotChangeStyleRotate) {
        // The loop leaves the angle one step past the last bullet. Three bullets at 0, 45 and 90
        // end at 135; this goes back to 90, and the next shot fires at 90, 45 and 0.
        angle -= step;
        step = -step;
    } else {
        angle = start;
    }
}

void GunNormalAutoRotateController::BeginShooting() {
    numerOfBulletPerWave = 1;
    angle = degreeStart;
    step = StepOf(angleZ, numBulletInARound, styteRotate);
    fired = 0;
}

Routine GunNormalAutoRotateController::FireShot() {
    GetObject().SetAngle(angle);
    onShotWithRotation(angle);
    co_await GunController::FireShot();
    if (fired < numBulletInARound) {
        angle += step;
        co_return;
    }
    // The round is full. If the direction flips, the heading stays, so the next round begins where
    // this one ended.
    fired = 0;
    if (shotChangeStyleRotate)
        step = -step;
    else
        angle = degreeStart;
}

void GunNormalAutoRotateController::FireBullet(int, int index) {
    ++fired;
    BulletController& bullet = CreateBullet(index, Position(), GetObject().Angle());
    bullet.GetObject().SetLocalScale(bulletScale);
    bullet.SetUpMove(easing);
}

}  // namespace game
