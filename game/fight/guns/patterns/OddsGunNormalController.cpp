/*
 * Fires its own bullets from the places of the listed guns, one after the other. Install brings
 * those guns to the level of this one, and FireShot takes the template, element, position and
 * heading from each in turn. The listed guns never fire here themselves.
 */
#include "game/fight/guns/patterns/OddsGunNormalController.h"

#include "engine/base/Log.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(OddsGunNormalController) { AUTHORED(gunControllers); }

void OddsGunNormalController::Install(ICharacterController* shooter, int lvBullet, const GunInfo* gunInfo) {
    // Once installed, a further call leaves the levels of the listed guns as they are.
    if (isInstalled) return;
    GunController::Install(shooter, lvBullet, gunInfo);
    for (const Ref<GunNormalController>& gun : gunControllers) {
        gun->gunValueDetail.ReachLevel(lvBullet);
        gun->currentLevelOfBullet = lvBullet;
    }
}

void OddsGunNormalController::BeginShooting() {
    if (!IsReady())
        LogError("\"" + GetObject().name + "\" takes turns with other guns: give it two at least");
}

Routine OddsGunNormalController::FireShot() {
    // The index moves on only when a bullet has left. While attacking isn't allowed, the same gun
    // keeps its turn and is tried again after the pause.
    for (size_t next = 0; next < gunControllers.size();) {
        if (CheckLogicGamePlay::CanAttack(*this)) {
            if (next > 0) callbackStartWaveShot();  // each is a shot of its own to who counts them
            const GunNormalController& gun = *gunControllers[next++];
            // The index has moved on already, hence the 1 taken off: the first gun fires bullet 0.
            BulletController& bullet = CreateBullet(gun.CurrentBulletPrefab(), static_cast<int>(next) - 1,
                                                    gun.Position(), gun.GetObject().Angle());
            bullet.bulletInfo.valueDetail.element = gun.CurrentElementOfBullet();
            bullet.GetObject().SetLocalScale(bulletScale);
            bullet.SetUpMove();
            ShowShot();
        }
        // No pause follows the last bullet. A blocked turn always gets here with a gun left, so
        // the loop yields instead of spinning.
        if (next < gunControllers.size()) co_await Seconds(TimeDelayToShot() / attackSpeedMultiplier);
    }
}

}  // namespace game
