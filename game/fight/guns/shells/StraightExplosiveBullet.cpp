/*
 * Answers a hit with an explosion in the shot's element, unless the place counts as no hit.
 */
#include "game/fight/guns/shells/StraightExplosiveBullet.h"

#include "game/catalogue/guns/InElement.h"
#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

DESCRIBE(StraightExplosiveBullet) { AUTHORED(explosionDamageRatio, explosionRadius, scaleExplodeByRange); }

void StraightExplosiveBullet::AddEffectExplode(IBulletInfo& shot, Object*, Vec2 posOfHit) {
    if (IsNoHit(posOfHit)) return;
    // Done before the shot is handed to CreateExplosion.
    shot.SetCritical();
    // A shell scaled to 2 with a radius of 1.5 passes 3; with the switch off, explosionRadius has
    // no effect.
    const float scale = scaleExplodeByRange ? explosionRadius * GetObject().LocalScale().x : 1;
    ExplosionController* bang =
        ExplosionManager::CreateExplosion(effects.explosionBonus, posOfHit, &shot, nullptr, scale);
    if (!bang) return;
    bang->bulletInfo.style = IBulletInfo::BulletStyle::StraightExplosiveBomb;
    bang->bulletInfo.SetRatioDamage(explosionDamageRatio);
    ShowInElement(bang->GetObject(), shot.valueDetail.element);
}

}  // namespace game
