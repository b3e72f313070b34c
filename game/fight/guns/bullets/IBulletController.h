#pragma once
// The base of what flies or bursts and carries a shot: bullet objects and explosions.

#include "engine/scene/Component.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

struct ParticleSystemCollider;

class IBulletController : public Component, public IBulletCarrier {
    COMPONENT(IBulletController, Component)
  public:
    IBulletInfo bulletInfo;

    // A particle bullet touched it.
    virtual void OnParticleTriggerEnter2D(ParticleSystemCollider&) {}
    virtual void SelfDestruction() {}
    // Whether its touch hurts this enemy now.
    virtual bool CanStrike(const IEnemyController&) const { return true; }

    void RemoveShot(IBulletInfo&) override { SelfDestruction(); }
};

}  // namespace game
