#pragma once
// Makes each particle of a boss's gun a bullet of its own, with the values that its template has.

#include "game/fight/combat/contact/ParticleSystemTrigger.h"

namespace game {

class BossParticleBulletTrigger : public ParticleSystemTrigger {
    COMPONENT(BossParticleBulletTrigger, ParticleSystemTrigger)
  protected:
    void Load(IBulletInfo& shot) override { shot.Init(bulletInfo, this, false); }

  private:
    IBulletInfo bulletInfo;
};

}  // namespace game
