/*
 * Drives a gun that shoots beside the ship's own. Shots begin through StartShot, whose routine
 * waits and then sets the gun going; a stop ends both the wait and the gun, and silences pause and
 * resume it. SkillExtraGunsController instead equips its barrels through the ship's guns and keeps
 * them still until a level-up item has been collected.
 */
#include "game/fight/team/skills/passive/SkillGunController.h"

#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"

namespace game {

static constexpr float secondsToFirstShot = 1;

DESCRIBE(SkillGunController) { AUTHORED(gun); }

void SkillGunController::Install() {
    gun->SetElementOfBullet(host->element);
    gun->Install(host.Get(), Level());
    gun->SetBasic(GunValue::attackSpeed, Value("atkSpeed"));
    gun->ApplyAttackSpeedMultiplier();
    SetUpHostGetPowerUp();
}

void SkillGunController::SetUpHostGetPowerUp() {
    gun->SetPartOfDamage(DamageFromHost());
    gun->SetInfoAgain();
}

void SkillGunController::SetUpShot() { StartShot(secondsToFirstShot); }

void SkillGunController::StartShot(float secondsToWait) {
    // A wait that is still running is dropped, so two calls close together lead to one start.
    starting.Stop();
    starting = StartRoutine(WaitAndShoot(secondsToWait));
}

Routine SkillGunController::WaitAndShoot(float seconds) {
    if (seconds > 0) co_await Seconds(seconds);
    gun->SetUpShot();
    // A silence may have begun during the wait, when its pause came before the gun was started.
    // Pausing here makes up for it, and the end of the silence resumes the gun.
    if (host->IsSilent()) gun->PauseShot();
}

void SkillGunController::SetUpStopShot() {
    // The wait goes first; left alone, it would start the gun after the stop.
    starting.Stop();
    gun->SetUpStopShot();
}
void SkillGunController::SetUpPauseShot() { gun->PauseShot(); }
void SkillGunController::SetUpResumeShot() { gun->ResumeShot(); }

// ---- more barrels of the ship

DESCRIBE(SkillExtraGunsController) {}

void SkillExtraGunsController::Install() {
    host->myCallbackManager.onStopShooting.Add(this, [this] { SetUpStopShot(); });
    host->guns->Equip(*gun);
    gun->SetBasic(GunValue::attackSpeed, Value("atkSpeed"));
    gun->SetInfoAgain();
}

void SkillExtraGunsController::SetUpHostGetPowerUp() {
    host->guns->Equip(*gun);
    // Worked out afresh from the number of items, so nothing adds up by mistake: a speed of 2 with
    // 0.5 per item gives 3.5 after three.
    gun->SetBasic(GunValue::attackSpeed,
                  Value("atkSpeed") + Value("atkSpeedIncreasePerItemLevelUp") *
                                          static_cast<float>(host->itemLevelUpCollected));
    gun->SetInfoAgain();
    if (HostFlies()) StartShot(0);  // in a silence they are ready for its end
}

void SkillExtraGunsController::SetUpShot() {
    // With no item yet nothing starts here; SetUpHostGetPowerUp does it when one is collected.
    if (host->itemLevelUpCollected > 0) SkillGunController::SetUpShot();
}

}  // namespace game
