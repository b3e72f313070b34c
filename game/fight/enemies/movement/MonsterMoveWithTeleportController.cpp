/*
 * Moves by vanishing: Teleport fades the monster out, parks it at nowhere, far above the screen,
 * and fades it in at the drawn landing. The routine in moving is also the sign that it is busy:
 * meanwhile StartMove and knock-backs do nothing. Retreat and death stop it before they go on, so
 * that it can't jump the monster about afterwards.
 */
#include "game/fight/enemies/movement/MonsterMoveWithTeleportController.h"

#include "game/core/AudioManager.h"
#include "game/fight/combat/FightArea.h"
#include "game/fight/combat/effects/EffectManager.h"

namespace game {

DESCRIBE(MonsterMoveWithTeleportController) { AUTHORED(x, y, appearEffect, sfxAppear); }

static constexpr Vec2 nowhere{0, 100};

void MonsterMoveWithTeleportController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    GetObject().JumpTo(nowhere);
}

void MonsterMoveWithTeleportController::StartMove() {
    if (!moving && CanBeHarmed()) moving = StartRoutine(Teleport());
}

Routine MonsterMoveWithTeleportController::Teleport() {
    landing = OnThisScreen({x.Draw(Chance()), y.Draw(Chance())});
    if (!sfxAppear.empty()) AudioManager::PlaySound(sfxAppear);
    effectMove = EffectManager::CreateEffectPoolOfEnemy(appearEffect, landing);
    canBeDamaged = false;
    myAnimator->Play("FadeOut");
    co_await myAnimator->Played("FadeOut");
    GetObject().JumpTo(nowhere);
    // A speed of 2 halves the pause to 0.35 seconds; a speed of 0 must not be divided by.
    co_await Seconds(animatorSpeed > 0 ? 0.7f / animatorSpeed : 0.5f);
    GetObject().JumpTo(landing);
    canBeDamaged = true;
    myAnimator->Play("FadeIn");
    co_await myAnimator->Played("FadeIn");
    // Clears the sign as the last step, so that StartMove works again.
    moving = {};
}

void MonsterMoveWithTeleportController::OnRetreat() {
    IMonsterController::OnRetreat();
    moving.Stop();
    moving = StartRoutine(Leave());
}

Routine MonsterMoveWithTeleportController::Leave() {
    myAnimator->Play("FadeOut");
    co_await myAnimator->Played("FadeOut");
    DestroyEnemy();
}

void MonsterMoveWithTeleportController::SetUpDie() {
    // Checked before moving is stopped, or a call that comes to nothing would break off a teleport
    // halfway.
    if (!IsActive() || !CanBeHarmed()) return;
    moving.Stop();
    // Poison may end it while it is away. What it drops belongs to the player.
    if (Position() == nowhere) GetObject().JumpTo(landing);
    if (effectMove) effectMove->SelfDestruction();
    IMonsterController::SetUpDie();
}

void MonsterMoveWithTeleportController::SetUpKnockBack(float time, Vec2 by) {
    if (!moving) IMonsterController::SetUpKnockBack(time, by);
}

}  // namespace game
