/*
 * On each call of Heal, finds the colliders in a circle around its bearer and gives hit points to
 * the other monsters they belong to, with an effect that follows each one.
 */
#include "game/fight/enemies/monsters/HealsOthers.h"

#include <array>

#include "engine/contact/Contacts.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/EffectManager.h"

namespace game {

DESCRIBE(HealsOthers) {
    AUTHORED(monster, layerMaskOfTarget, healAmount, radiusOfAuraHealing, healedEffect, sfxHeal);
    OPERATIONS(Heal);
    NEEDS_RUN();
}

void HealsOthers::Heal() {
    // The check of baseHp also guards the division below.
    if (monster->state == IEnemyController::State::die || monster->baseHp <= 0) return;
    std::array<Collider*, 64> near;
    const size_t count = World::Current().Get<Contacts>().Overlapping(
        Shape::Circle(Position(), radiusOfAuraHealing), layerMaskOfTarget, near);
    bool healedAny = false;
    for (size_t i = 0; i < count; ++i) {
        auto* other = near[i]->FindOwner<IMonsterController>();
        if (!other || other == monster || !other->canBeDamaged) continue;  // what closes up lets nothing in
        // The exchange lets the sound play for the first one healed, not for each.
        if (!std::exchange(healedAny, true) && !sfxHeal.empty()) AudioManager::PlaySound(sfxHeal);
        if (EffectController* effect =
                EffectManager::CreateEffectPoolOfEnemy(healedEffect, other->Position())) {
            effect->GetObject().SetLocalScale(1.6f * other->SizeEffectDependOnBodySize());
            effect->SetFollow(other->GetObject());
        }
        // Negative damage heals, scaled by the healer's level: 50 with a baseHp of 100 and a maxHp
        // of 300 gives 150.
        other->TakeDamage(nullptr, -healAmount / monster->baseHp * monster->maxHp);
    }
}

}  // namespace game
