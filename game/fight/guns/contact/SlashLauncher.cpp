/*
 * Places a bullet at the position of the target it is handed and lets it follow that target,
 * provided the gun is installed and its current level has a bullet.
 */
#include "game/fight/guns/contact/SlashLauncher.h"

#include "engine/base/Log.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(SlashLauncher) {}

void SlashLauncher::ShotAtTarget(Object& target) {
    if (!isInstalled) return LogError("SlashLauncher need to be Installed");
    const GunLevelDetail* row = gunValueDetail.Row(currentLevelOfBullet);
    if (!row || !row->bulletPrefab) return;
    SetUpShot();  // which is nothing but sharing its host's bonuses
    PlaySfxShot();
    SpawnBullet(row->bulletPrefab, target.Position(), 0, 0).SetUpFollow(&target);
}

}  // namespace game
