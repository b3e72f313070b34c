#pragma once
// Makes bullets of the particles of the emitter beside it: each carries a shot of its own, which strikes whom
// the particle touches. An enemy is struck once for each time that the particle comes to it, the ship for as
// long as they touch. Kinds of triggers say what shot a new particle gets.

#include <deque>
#include <vector>

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

class ParticleSystemTrigger : public Component, public IBulletCarrier {
    COMPONENT(ParticleSystemTrigger, Component)
  public:
    ParticleEmitter& Emitter() const { return GetObject().Get<ParticleEmitter>(); }

    void RemoveShot(IBulletInfo& shot) override;

    void OnCreated() override;
    void OnParticleHit(ParticleHit& hit) override { Strike(hit); }
    void OnParticleStay(ParticleHit& hit) override;

  protected:
    // Fills the shot of a new particle.
    virtual void Load(IBulletInfo& shot) { shot.ResetData(); }
    // Just before the shot strikes somebody.
    virtual void BeforeHit(IBulletInfo&, const Particle&) {}
    virtual bool ReportsMisses() const { return false; }

  private:
    struct Shot : IBulletInfo {
        uint32_t particle = 0;
    };
    void Strike(ParticleHit& hit);

    std::deque<Shot> shots;  // a particle's note is the place of its shot
    std::vector<int> unused;
};

}  // namespace game
