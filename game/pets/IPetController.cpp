/*
 * Binds a pet to a ship, passes the ship's orders on to the pet's gun and moves the pet after its
 * slot. Install counts once until isInstalled is cleared; InstallAgainForNewMountInterChange hands
 * an installed pet to another ship. Orders to the gun do nothing when no gun is found below the
 * pet.
 */
#include "game/pets/IPetController.h"

#include "engine/scene/World.h"
#include "game/guns/base/IGunController.h"
#include "game/team/IMountController.h"

namespace game {

DESCRIBE(IPetController) { AUTHORED(speedFollow); }

IGunController* IPetController::Gun() const { return GetObject().FindBelow<IGunController>(); }

void IPetController::Install(std::shared_ptr<PetDetail> detail, IMountController& ofShip) {
    if (isInstalled) return;
    petDetail = std::move(detail);
    InstallAgainForNewMountInterChange(ofShip);
}

void IPetController::InstallAgainForNewMountInterChange(IMountController& ofShip) {
    // The former ship has to let go first, or its hiding would still stop the gun of a pet that
    // now flies with another.
    if (host) host->myCallbackManager.onHideAndWaitToRevive.Remove(this);
    host = &ofShip;
    *parameterBonus = {};  // its skills are installed anew
    ofShip.myCallbackManager.onHideAndWaitToRevive.Add(this, [this] { HideAndWaitToRevive(); });
    isInstalled = true;
}

void IPetController::InstallGun() {
    IGunController* gun = Gun();
    if (!gun) return;
    gun->ResetData();
    // The gun gets the pet's own bonus object. That one is cleared in place for a new ship and
    // never exchanged, so the gun doesn't need a new pointer.
    gun->parameterBonusFromHost = parameterBonus;
    gun->Install(this, 1);
}

void IPetController::SetUpFly() {
    if (IGunController* gun = Gun()) gun->SetUpShot();
}
void IPetController::SetUpSilent() {
    if (IGunController* gun = Gun()) gun->PauseShot();
}
void IPetController::SetUpFinishSilent() {
    if (IGunController* gun = Gun()) gun->ResumeShot();
}
void IPetController::HideAndWaitToRevive() {
    if (IGunController* gun = Gun()) gun->SetUpStopShot();
}

void IPetController::JumpToSlot() {
    if (objFollow) GetObject().JumpTo(objFollow->Position());
}

void IPetController::OnFrame() {
    if (!objFollow || !canFollow) return;
    // The part of the remaining way covered in this frame: at speed 20, a frame of 0.02 seconds
    // covers 0.4 of it. From 0.05 seconds on the cap holds, so a slow frame can't carry the pet
    // past its slot.
    const float share = std::min(speedFollow * World::Current().time.delta, 1.0f);
    SetPosition(Lerp(Position(), objFollow->Position(), share));
}

}  // namespace game
