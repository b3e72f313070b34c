#include "game/fight/guns/launchers/MissilesLauncher_Type00_Controller.h"

#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(MissilesLauncher_Type00_Controller) {}

// It fires in every moment of a run, also where other guns are silent, and the pauses between its waves come
// on top of the one between two shots.
Routine MissilesLauncher_Type00_Controller::Shoot() {
    for (int shots = 0; numberOfShot < 0 || shots < numberOfShot;) {
        if (canShot) {
            FindTarget();
            for (int wave = 0; wave < numWavePerShot; ++wave) {
                ShowShot();
                co_await FireWave(wave);
                if (numWavePerShot > 1) co_await Seconds(timeDelayForEachWave);
            }
            if (numberOfShot >= 0 && ++shots == numberOfShot) break;
        }
        co_await Seconds(TimeDelayToShot() / attackSpeedMultiplier);
    }
    SetUpStopShot();
}

float MissilesLauncher_Type00_Controller::HeadingOf(int wave, int index) const {
    constexpr float behind = 180, arc = 140;
    const int count = numerOfBulletPerWave;
    if (count > 1 && count % 2 == 1 && index == count / 2) return 0;
    if (count > 1) {
        const float step = std::min(arc / static_cast<float>(count), 90.0f);
        return behind + step * (static_cast<float>(index) - static_cast<float>(count - 1) / 2);
    }
    // A single one goes anywhere in that arc; several in a row leave to both sides in turn.
    const float from = numWavePerShot > 1 && wave % 2 == 1 ? 0 : -arc / 2,
                to = numWavePerShot > 1 && wave % 2 == 0 ? 0 : arc / 2;
    return behind + Chance().Between(from, to);
}

void MissilesLauncher_Type00_Controller::FireBullet(int wave, int index) {
    if (!targetLocked || !targetLocked->IsActive()) FindTarget();
    const float ahead = GetObject().Angle();
    BulletController& missile = CreateBullet(index, Position(), ahead + HeadingOf(wave, index));
    if (missile.rotSpeed > 0) missile.rotSpeed *= speedOfBulletMultiplierByLevel;
    missile.SetUpFollow(targetLocked.Get(), ahead);
}

}  // namespace game
