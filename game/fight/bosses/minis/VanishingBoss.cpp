/*
 * Moves a boss unseen: FadeOut parks it at a hiding place, undamageable, and FadeIn brings it back
 * elsewhere.
 */
#include "game/fight/bosses/minis/VanishingBoss.h"

#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/EffectManager.h"

namespace game {

DESCRIBE(VanishingBoss) { AUTHORED(delayAfterFadeOut, appearEffectPrefab, sfxAppear); }

Routine VanishingBoss::FadeOut() {
    static constexpr Vec2 hidingPlace{0, 100};
    if (!sfxAppear.empty()) AudioManager::PlaySound(sfxAppear);
    EffectManager::CreateEffectPoolOfEnemy(appearEffectPrefab, Position());
    // Kept before the jump, because PlaceToFall would otherwise lag behind where the boss was last
    // seen.
    seenAt = Position();
    canBeDamaged = false;
    myAnimator->Play("FadeOut");
    co_await FinishPose();
    GetObject().JumpTo(hidingPlace);
}

Routine VanishingBoss::FadeIn(Vec2 newPosition) {
    EffectManager::CreateEffectPoolOfEnemy(appearEffectPrefab, newPosition);
    // At animatorSpeed 2 this waits 0.35 seconds; zero can't be divided by, hence the fixed 0.5.
    co_await Seconds(animatorSpeed > 0 ? 0.7f / animatorSpeed : 0.5f);
    GetObject().JumpTo(newPosition);
    seenAt = newPosition;
    canBeDamaged = true;
    myAnimator->Play("FadeIn");
    co_await FinishPose();
}

}  // namespace game
