/*
 * Drives guns that shoot with a share of a ship's damage. InstallGuns ties them to the ship and
 * has to come first, since working out the damage and starting the shots both read host. The
 * damage is a snapshot: SetUpHostGetPowerUp has to run again when the ship grows stronger.
 */
#include "game/weapons/IWeaponXController.h"

#include "game/combat/CreatePrefabInPoolFirst.h"
#include "game/guns/base/IGunController.h"
#include "game/team/CharactorParameterBonus.h"
#include "game/team/IMountController.h"
#include "game/team/MountGuns.h"

namespace game {

DESCRIBE(IWeaponXController) { AUTHORED(listPrefabNeedToCreateInPool); }

void IWeaponXController::OnCreated() { CreatePrefabInPoolFirst(listPrefabNeedToCreateInPool, *this); }

void IWeaponXController::InstallGuns(IMountController& ship, float percentDamage) {
    host = &ship;
    percentDamageFromHost = percentDamage;
    ForEachGun([&](IGunController& gun) {
        gun.SetElementOfBullet(ship.element);
        gun.parameterBonusFromHost = ship.parameterBonus;
        gun.Install(&ship, 1);
    });
    SetUpHostGetPowerUp();
}

// Its guns have the bonuses of the ship, too. What those add to every shot, however weak, is taken off again
// but for their part of it.
void IWeaponXController::SetUpHostGetPowerUp() {
    const IGunController* own = host->guns->Active();
    const CharactorParameterBonus& bonus = *host->parameterBonus;
    const float part = percentDamageFromHost / 100;
    // With a part of 0.3, a basic damage of 100, a bonus of 20 and 25 percent, tooMuch is 20 * 0.7
    // / 1.25 = 11.2 and damage is 30 - 11.2 = 18.8. Raised by 25 percent and then by 20, that
    // gives 43.5, which is 0.3 of the ship's 145.
    const float tooMuch = bonus.damageBonus * (1 - part) / (1 + bonus.TotalPercentDamageBonus() / 100);
    // While the ship has no active gun, there is nothing to take a part of and the damage is 0.
    const float damage = own ? own->Basic(GunValue::damage) * part - tooMuch : 0;
    ForEachGun([&](IGunController& gun) {
        gun.SetBasic(GunValue::damage, damage);
        gun.SetInfoAgain();
    });
}

void IWeaponXController::SetUpShotOfGuns() {
    ForEachGun([this](IGunController& gun) {
        gun.SetUpShot();
        // Guns started during a silence have missed its beginning, so they are paused here.
        if (host->IsSilent()) gun.PauseShot();
    });
}

void IWeaponXController::Pause(bool on) {
    ForEachGun([on](IGunController& gun) { on ? gun.PauseShot() : gun.ResumeShot(); });
}

}  // namespace game
