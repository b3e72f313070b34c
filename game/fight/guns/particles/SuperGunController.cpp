/*
 * Drives a second particle gun after the model of a host's gun. Install links the two, and
 * TakeOver copies bonuses, damage and bullet size before a refresh passes on the element. With
 * firesWithHost, each frame installs, updates, starts, pauses or resets the driven gun as the
 * host's state demands. Otherwise the calls have to come from outside.
 */
#include "game/fight/guns/particles/SuperGunController.h"

#include <limits>

#include "game/fight/team/ICharacterController.h"

namespace game {

DESCRIBE(SuperGunController) { AUTHORED(myGunController, gunOfHost, firesWithHost); }

void SuperGunController::Install(GunParticleController& gun, const GunInfo* gunInfo) {
    if (isInstalled) return;
    isInstalled = true;
    gunOfHost = &gun;
    myGunController->Install(gun.whoShot.Get(), gun.currentLevelOfBullet, gunInfo);
    TakeOver();
}

void SuperGunController::InstallAgain() {
    if (!isInstalled) return;
    myGunController->InstallAgain(gunOfHost->whoShot.Get(), gunOfHost->currentLevelOfBullet);
    TakeOver();
}

void SuperGunController::TakeOver() {
    myGunController->parameterBonusFromHost = gunOfHost->parameterBonusFromHost;
    myGunController->SetBasic(GunValue::damage, gunOfHost->Basic(GunValue::damage));
    myGunController->basicSizeBullet = gunOfHost->basicSizeBullet;
    myGunController->currentSizeOfBulletIncrease = gunOfHost->currentSizeOfBulletIncrease;
    // The largest int is cut down to the number of barrels, so all of them fire. The sizes have to
    // be copied before this, since the spacing is worked out from them.
    myGunController->SetUpShotWithNumGun(std::numeric_limits<int>::max(), true);
    RefreshCurrentBullet();
}

void SuperGunController::RefreshCurrentBullet() {
    if (!isInstalled) return;
    myGunController->SetElementOfBullet(gunOfHost->CurrentElementOfBullet());
    myGunController->RefreshCurrentBullet();
}

void SuperGunController::ResetData() {
    // The link to the host's gun stays, so that OnFrame can install again once the host is.
    currentState = State::None;
    isInstalled = false;
    myGunController->ResetData();
}

// ---- firing: a stop only pauses the gun that it drives

void SuperGunController::SetUpShot() {
    if (!isInstalled || IsUsing()) return;
    currentState = State::Shot;
    RefreshCurrentBullet();
    // A driven gun that was paused can still be in its shot state; it is resumed then instead of
    // being started a second time.
    myGunController->state == IGunController::State::shot ? myGunController->ResumeShot()
                                                          : myGunController->SetUpShot();
}
void SuperGunController::SetUpStopShot() {
    // Pausing has to come first, as it does nothing once the state is None.
    SetUpPauseShot();
    currentState = State::None;
}
void SuperGunController::SetUpPauseShot() {
    if (IsUsing()) myGunController->PauseShot();
}
void SuperGunController::SetUpResumeShot() {
    if (IsUsing()) myGunController->ResumeShot();
}

void SuperGunController::OnFrame() {
    if (!firesWithHost || !gunOfHost) return;
    if (!gunOfHost->isInstalled) {
        if (isInstalled) ResetData();
        return;
    }
    // Has an effect only the first time, or after a reset; in other frames it returns at once.
    Install(*gunOfHost);
    // Comparing the damage spares a new installation in every frame.
    if (myGunController->Basic(GunValue::damage) != gunOfHost->Basic(GunValue::damage)) InstallAgain();
    const bool fires = gunOfHost->state == IGunController::State::shot && gunOfHost->canShot;
    // Both calls may be repeated each frame: SetUpShot returns while in use, and a stop pauses
    // only what is in use.
    fires ? SetUpShot() : SetUpStopShot();
}

}  // namespace game
