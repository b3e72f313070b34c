/*
 * Common ground for weapons made of several guns. The guns are looked up below the object at each
 * call, so there is no list to keep up to date. InstallGuns has to come first, because the
 * power-up and shot methods use the host that it sets.
 */
#include "game/fight/weapons/IWeaponXController.h"

#include "game/fight/combat/CreatePrefabInPoolFirst.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"

namespace game {

DESCRIBE(IWeaponXController) { AUTHORED(listPrefabNeedToCreateInPool); }

void IWeaponXController::OnCreated() { CreatePrefabInPoolFirst(listPrefabNeedToCreateInPool, *this); }

void IWeaponXController::InstallGuns(IMountController& ship, float percentDamage) {
    // Host and percentage are stored before the guns are touched, since SetUpHostGetPowerUp reads
    // both at the end.
    host = &ship;
    percentDamageFromHost = percentDamage;
    ForEachGun([&](IGunController& gun) {
        gun.SetElementOfBullet(ship.element);
        gun.Install(&ship, 1);
    });
    SetUpHostGetPowerUp();
}

void IWeaponXController::SetUpHostGetPowerUp() {
    ForEachGun([damage = host->guns->PartOfDamage(percentDamageFromHost)](IGunController& gun) {
        gun.SetPartOfDamage(damage);
        gun.SetInfoAgain();
    });
}

void IWeaponXController::SetUpShotOfGuns() {
    ForEachGun([this](IGunController& gun) {
        gun.SetUpShot();
        // If the ship is already silent, the event that pauses guns has passed, so a gun started
        // now is paused at once.
        if (host->IsSilent()) gun.PauseShot();
    });
}

void IWeaponXController::Pause(bool on) {
    ForEachGun([on](IGunController& gun) { on ? gun.PauseShot() : gun.ResumeShot(); });
}

}  // namespace game
