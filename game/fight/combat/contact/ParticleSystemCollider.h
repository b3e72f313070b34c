#pragma once
// A particle bullet that touches something: the shot, and the particle that carries it. Fighters and bullets
// get it in OnParticleTriggerEnter2D.

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

struct ParticleSystemCollider {
    IBulletInfo& bulletInfo;
    ParticleHit& hit;

    Vec2 Position() const { return hit.position; }
};

}  // namespace game
