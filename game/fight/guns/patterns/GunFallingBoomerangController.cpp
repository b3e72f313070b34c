/*
 * Keeps at most one boomerang of its own per gun. Shoot waits until that one is gone and a new one
 * is loaded; Throw then makes it known to every gun of the same type among the team's pets, so
 * that each can send it on through SetUpGetBulletBack. The first throw after a reset needs no
 * loading.
 */
#include "game/fight/guns/patterns/GunFallingBoomerangController.h"

#include "engine/motion/Smooth.h"
#include "game/fight/guns/bullets/returning/FallingBoomerang.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PlayerManager.h"

namespace game {

DESCRIBE(GunFallingBoomerangController) { AUTHORED(angleMultiplier); }
DESCRIBE(GunSteadyBoomerangController) {}

void GunFallingBoomerangController::ResetData() {
    GunBoomerangController::ResetData();
    if (myBoomerang) myBoomerang->SelfDestruction();  // or the next one would be a second
    myBoomerang = nullptr;
    isLoaded = true;
}

void GunFallingBoomerangController::SetUpLoadBullet() {
    myBoomerang = nullptr;
    isLoaded = false;
}

Routine GunFallingBoomerangController::Shoot() {
    for (float loaded = 0;;) {
        co_await NextFrame();
        // Loading time does not run while the boomerang is out or the gun may not attack, but what
        // has been gathered is kept.
        if (myBoomerang || !CheckLogicGamePlay::CanAttack(*this)) continue;
        if (!isLoaded && (loaded += FrameDelta()) < TimeDelayToShot() / attackSpeedMultiplier) continue;
        loaded = 0;
        isLoaded = false;
        Throw();
    }
}

void GunFallingBoomerangController::Throw() {
    callbackStartWaveShot();
    PlaySfxShot();
    // The cast is unchecked, so the bullet prefab of this gun must be a FallingBoomerang.
    auto& boomerang = static_cast<FallingBoomerang&>(CreateBullet(0, Position(), GetObject().Angle()));
    myBoomerang = &boomerang;
    boomerang.SetUpReturnToGunType02(*this);
    const GamePlayManager* run = GamePlayManager::Current();
    if (const PlayerManager* team = run ? run->playerManager.Get() : nullptr)
        for (const Ref<IPetController>& pet : team->petControllers)
            if (pet)
                pet->GetObject().ForEachBelow<GunFallingBoomerangController>([&](auto& gun) {
                    // Types must match exactly: steady and falling guns do not share boomerangs,
                    // though one derives from the other.
                    if (&gun != this && &gun.GetType() == &GetType()) boomerang.SetUpReturnToGunType02(gun);
                });
    boomerang.SetUpMove();
}

void GunFallingBoomerangController::SetUpGetBulletBack(FallingBoomerang& boomerang) {
    // The direction in which the boomerang lies from the gun becomes a turn away from the gun's
    // heading. With multiplier 1 and a limit of 60, a boomerang met at 90 goes on 60 degrees off
    // the heading, one at -30 goes on at -30.
    const float touched = AngleOf(boomerang.Position() - Position()) * angleMultiplier;
    const float most = MostDeflection();
    boomerang.SetUpContinueMove(GetObject().Angle() + std::clamp(touched, -most, most), CurrentRangeShot());
}

void GunSteadyBoomerangController::SetUpStopShot() {
    GunFallingBoomerangController::SetUpStopShot();
    if (myBoomerang) myBoomerang->SelfDestruction();
}

}  // namespace game
