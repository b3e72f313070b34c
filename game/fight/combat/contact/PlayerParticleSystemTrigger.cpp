/*
 * Loads each new particle from the gun's shot at gunIndex, lets the gun recalculate it just before
 * it strikes, and turns hits into effects and onHit calls.
 */
#include "game/fight/combat/contact/PlayerParticleSystemTrigger.h"

#include "game/fight/guns/particles/GunParticleController.h"

namespace game {

DESCRIBE(PlayerParticleSystemTrigger) { AUTHORED(effects, gunIndex, isDetroyWhenCollide); }

void PlayerParticleSystemTrigger::Install(GunParticleController& gun) { myGun = &gun; }

void PlayerParticleSystemTrigger::Load(IBulletInfo& shot) {
    shot.ResetData();
    // Before Install there is no gun, and the shot stays as the reset left it.
    if (myGun) shot.Init(myGun->GetBulletInFoByIndex(gunIndex), this);
}

void PlayerParticleSystemTrigger::BeforeHit(IBulletInfo& shot, const Particle& particle) {
    if (myGun) myGun->ReCaculateBulletInfo(shot, particle);
}

void PlayerParticleSystemTrigger::AddEffectHit(IBulletInfo&, Object* target, Vec2 posOfHit) {
    effects.Hit(target, posOfHit);
    if (target || !IsNoHit(posOfHit)) onHit(posOfHit, *this);
}

void PlayerParticleSystemTrigger::RemoveShot(IBulletInfo& shot) {
    // When particles pass through, the request is ignored and the particle flies on.
    if (isDetroyWhenCollide) ParticleSystemTrigger::RemoveShot(shot);
}

}  // namespace game
