/*
 * Throws one boomerang at a time and holds back while myBoomerang is set. Shoot watches for the
 * moment each frame; Throw creates the boomerang, makes this gun and its like on the team's pets
 * known to it, and only then sets it moving. SetUpLoadBullet frees the gun but makes it reload,
 * whereas ResetData leaves it ready at once.
 */
#include "game/guns/patterns/GunBoomerangType02Controller.h"

#include "engine/motion/Smooth.h"
#include "game/guns/bullets/returning/FallingBoomerang.h"
#include "game/pets/IPetController.h"
#include "game/run/CheckLogicGamePlay.h"
#include "game/run/GamePlayManager.h"
#include "game/team/PlayerManager.h"

namespace game {

DESCRIBE(GunBoomerangType02Controller) { AUTHORED(angleMultiplier); }
DESCRIBE(GunBoomerangType03Controller) {}

void GunBoomerangType02Controller::ResetData() {
    GunBoomerangController::ResetData();
    if (myBoomerang) myBoomerang->SelfDestruction();  // or the next one would be a second
    myBoomerang = nullptr;
    isLoaded = true;
}

void GunBoomerangType02Controller::SetUpLoadBullet() {
    myBoomerang = nullptr;
    isLoaded = false;
}

Routine GunBoomerangType02Controller::Shoot() {
    for (float loaded = 0;;) {
        co_await NextFrame();
        if (myBoomerang || !CheckLogicGamePlay::CanAttack(*this)) continue;
        // Time counts only in frames that pass the check above, so neither flight nor a forbidden
        // attack shortens the reload. A delay of 1 second with a multiplier of 2 takes 0.5.
        if (!isLoaded && (loaded += FrameDelta()) < TimeDelayToShot() / attackSpeedMultiplier) continue;
        loaded = 0;
        isLoaded = false;
        Throw();
    }
}

void GunBoomerangType02Controller::Throw() {
    callbackStartWaveShot();
    PlaySfxShot();
    auto& boomerang = static_cast<FallingBoomerang&>(CreateBullet(0, Position(), GetObject().Angle()));
    myBoomerang = &boomerang;
    boomerang.SetUpReturnToGunType02(*this);
    const GamePlayManager* run = GamePlayManager::Current();
    if (const PlayerManager* team = run ? run->playerManager.Get() : nullptr)
        for (const Ref<IPetController>& pet : team->petControllers)
            if (pet)
                pet->GetObject().ForEachBelow<GunBoomerangType02Controller>([&](auto& gun) {
                    // The exact type is compared because a type 03 gun is also a type 02 by
                    // inheritance, and the two must not share a boomerang.
                    if (&gun != this && &gun.GetType() == &GetType()) boomerang.SetUpReturnToGunType02(gun);
                });
    boomerang.SetUpMove();
}

void GunBoomerangType02Controller::SetUpGetBulletBack(FallingBoomerang& boomerang) {
    const float touched = AngleOf(boomerang.Position() - Position()) * angleMultiplier;
    const float most = MostDeflection();
    // With a multiplier of 0.5 and a limit of 30, a touch at 80 degrees deflects by 30, one at -40
    // by -20.
    boomerang.SetUpContinueMove(GetObject().Angle() + std::clamp(touched, -most, most), CurrentRangeShot());
}

void GunBoomerangType03Controller::SetUpStopShot() {
    GunBoomerangType02Controller::SetUpStopShot();
    if (myBoomerang) myBoomerang->SelfDestruction();
}

}  // namespace game
