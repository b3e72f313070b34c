/*
 * Ties the weapon's guns to the events of its ship, which decide when they are installed, fire,
 * pause and stop. InitFirst only subscribes; the guns are installed when onInstallGun comes.
 */
#include "game/fight/weapons/WeaponXController.h"

#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(WeaponXController) {}

void WeaponXController::InitFirst(IMountController& ship, float percentDamage) {
    IMountCallbackManager& events = ship.myCallbackManager;
    events.onInstallGun.Add(this, [this, &ship, percentDamage] { InstallGuns(ship, percentDamage); });
    events.onShot.Add(this, [this] {
        // As long as there is no host, shots of the ship are ignored.
        if (host) SetUpShotOfGuns();
    });
    events.onCollectItemLevelUp.Add(this, [this] {
        if (host) SetUpHostGetPowerUp();
    });
    events.onBeginSilent.Add(this, [this] { Pause(true); });
    events.onFinishSilent.Add(this, [this] { Pause(false); });
    events.onHideAndWaitToRevive.Add(
        this, [this] { ForEachGun([](IGunController& gun) { gun.SetUpStopShot(); }); });
}

}  // namespace game
