#pragma once
// The base of what flies against the shots of enemies: it is told of each that it meets, whether that is an
// object or a particle.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class MeetsBullets : public BulletController {
    COMPONENT(MeetsBullets, BulletController)
  public:
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnParticleTriggerEnter2D(ParticleSystemCollider& other) override;

  protected:
    virtual void OnMeet(IBulletInfo& /*shot*/, Vec2 /*at*/) {}
};

}  // namespace game
