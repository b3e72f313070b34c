#pragma once
// Runs all particle emitters: moves their particles in every physics step, tests them against colliders, and
// tells of the hits after the contacts of the same step.

#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/World.h"

namespace engine {

class Collider;
class Contacts;
class ParticleEmitter;

class Particles : public Module {
  public:
    explicit Particles(World& world);

    Random random;  // its own: what is only seen takes no numbers from what counts

    const std::vector<ParticleEmitter*>& Emitters() const { return emitters; }  // null where one left

    void Add(ParticleEmitter& emitter);
    void Remove(ParticleEmitter& emitter);

  private:
    struct Hit {
        ParticleEmitter* emitter;
        uint32_t particle;
        Collider* collider;
        uint32_t serial;  // of the collider
        bool stays;
        float along;  // the particle's way
    };

    template <class Call>
    void ForEach(Call&& call);
    void FindHits(ParticleEmitter& emitter);
    void TellHits();

    Contacts& contacts;
    std::vector<ParticleEmitter*> emitters;
    std::vector<Hit> hits;
};

}  // namespace engine
