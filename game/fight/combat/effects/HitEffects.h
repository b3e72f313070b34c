#pragma once
// What is seen where a shot strikes. Bullets, particles and rams carry one.

#include "engine/scene/Template.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

struct HitEffects {
    TemplateRef effectHit, effectCritical;
    TemplateRef explosionBonus;  // for shots that explode

    void Preload() const;  // as many flashes as are ever seen at once

    // At the target, or at the place of the hit; at none there is nothing to see.
    void Hit(const Object* target, Vec2 posOfHit) const;
    void Critical(const Object* target, Vec2 posOfHit) const;
    void Explode(IBulletInfo& shot, Object* target, Vec2 posOfHit) const;

    FIELDS(HitEffects, effectHit, effectCritical, explosionBonus)
};

}  // namespace game
