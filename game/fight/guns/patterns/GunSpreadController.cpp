/*
 * Works out a heading for each bullet, either spread evenly around that of the gun or drawn at
 * random. The random gun draws its bullet count in BeginShot, before FireShot reads it.
 */
#include "game/fight/guns/patterns/GunSpreadController.h"

#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(GunSpreadController) { AUTHORED(dDegree, dRandomDegree, isPursue, rim); }
DESCRIBE(GunSpreadRandomController) { AUTHORED(randomSpeed, randomDegree, randomBullet); }

void GunSpreadController::FireBullet(int, int index) {
    // Counts steps from the centre of the fan: 4 bullets get 1.5, 0.5, -0.5 and -1.5, which at 15
    // degrees is 22.5, 7.5, -7.5 and -22.5.
    const float fromMiddle = static_cast<float>(numerOfBulletPerWave - 1) / 2 - static_cast<float>(index);
    const float heading = GetObject().Angle() + dDegree * fromMiddle - dRandomDegree.Draw(Chance());
    BulletController& bullet = CreateBullet(index, Position() + Direction(heading) * rim, heading);
    if (isPursue && findTargetController)
        bullet.SetUpFollow(findTargetController->FindTarget());
    else
        bullet.SetUpMove(easing);
}

void GunSpreadRandomController::BeginShot() {
    const int least = static_cast<int>(randomBullet.min), most = static_cast<int>(randomBullet.max);
    // The 1 added makes the upper end possible: for 2 to 5 it draws 0 to 3 and adds 2. If the
    // range is reversed, the result is its lower end.
    numerOfBulletPerWave =
        least + static_cast<int>(Chance().Below(static_cast<uint32_t>(std::max(most - least, 0) + 1)));
}

Routine GunSpreadRandomController::FireShot() {
    if (numerOfBulletPerWave > 0) ShowShot();
    return FireWave(0);
}

void GunSpreadRandomController::FireBullet(int, int index) {
    speedOfBullet = randomSpeed.Draw(Chance());
    CreateBullet(index, Position(), randomDegree.Draw(Chance())).SetUpMove(easing);
}

}  // namespace game
