#include "game/fight/guns/contact/ButtBody.h"

namespace game {

DESCRIBE(ButtBody) { AUTHORED(effects); }

void ButtBody::OnEnemyHit(IBulletInfo& shot, Object&) {
    if (shot.canExplode && !shot.canPenetrated) canMakeDamage = false;  // one burst for each push
    onEnemyHit();
}

// The burst strikes as bursts do; the ram stays one.
void ButtBody::AddEffectExplode(IBulletInfo& shot, Object* target, Vec2 posOfHit) {
    shot.style = IBulletInfo::BulletStyle::explosion;
    effects.Explode(shot, target, posOfHit);
    shot.style = IBulletInfo::BulletStyle::pet;
}

}  // namespace game
