#pragma once
// The particles of a particle gun: each carries a copy of the shot that its gun keeps ready.

#include "engine/base/Event.h"
#include "game/fight/combat/contact/ParticleSystemTrigger.h"
#include "game/fight/combat/effects/HitEffects.h"

namespace game {

class GunParticleController;

class PlayerParticleSystemTrigger : public ParticleSystemTrigger {
    COMPONENT(PlayerParticleSystemTrigger, ParticleSystemTrigger)
  public:
    HitEffects effects;
    int gunIndex = 0;                 // which of its gun's shots
    bool isDetroyWhenCollide = true;  // otherwise a particle strikes everybody on its way
    Event<Vec2, PlayerParticleSystemTrigger&> onHit;

    void Install(GunParticleController& gun);

    void AddEffectHit(IBulletInfo& shot, Object* target, Vec2 posOfHit) override;
    void AddEffectCritical(IBulletInfo&, Object* target, Vec2 at) override { effects.Critical(target, at); }
    void AddEffectExplode(IBulletInfo& shot, Object* target, Vec2 at) override {
        effects.Explode(shot, target, target ? target->Position() : at);
    }
    void RemoveShot(IBulletInfo& shot) override;

  protected:
    void Load(IBulletInfo& shot) override;
    void BeforeHit(IBulletInfo& shot, const Particle& particle) override;
    bool ReportsMisses() const override { return isDetroyWhenCollide; }

  private:
    Ref<GunParticleController> myGun;
};

}  // namespace game
