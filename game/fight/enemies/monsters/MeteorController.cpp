/*
 * Lets a rock fall at a steady speed until it is below the battle area. With a warning, Run parks
 * it out of sight and shownWarning holds back the fall in OnFrame; the warning's callback clears
 * that and puts the rock in place. If it retreats before then, the warning is taken away and the
 * rock with it.
 */
#include "game/fight/enemies/monsters/MeteorController.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(MeteorController) { AUTHORED(baseSpeed, warning, typeMeteor, timeDelayToSpawnMeteor); }

void MeteorController::Run() {
    IMonsterController::Run();
    state = State::attack;  // it can be broken before it is seen
    if (!warning) return;
    shownWarning =
        &Pool::Named(PoolName::effectOfEnemy).Take(warning, {0, 10}).Get<MeteorWarningController>();
    shownWarning->Install(typeMeteor, timeDelayToSpawnMeteor, index, Position(),
                          [self = Spawned<MeteorController>(this)](MeteorWarningController& from) {
                              // The warning can outlast its rock, so the handle is tested first.
                              if (!self) return;
                              self->shownWarning = nullptr;
                              self->SetPosition(from.MeteorHolder());
                          });
    shownWarning->Move();
    if (GamePlayManager* run = GamePlayManager::Current())
        run->callbackManager.callbackClearAllObject.Add(this, [this] {
            // Clearing the field ends just those still waiting; a falling rock goes on.
            if (shownWarning) Retreat();
        });
    // Must follow the warning's Install, which is given the position where the rock was first.
    SetPosition({0, 20});
}

void MeteorController::OnRetreat() {
    IMonsterController::OnRetreat();
    // Without a warning on show, a retreating rock simply falls on.
    if (!shownWarning) return;
    shownWarning->StopAllCoroutineAndSelfDestruction();
    DestroyEnemy();
}

void MeteorController::SetUpHit(IBulletInfo& shot, Vec2) {
    // Other shots do nothing at all, as the base class isn't called; a skill breaks it in one hit.
    if (canBeDamaged && shot.style == IBulletInfo::BulletStyle::skill) SetUpDie();
}

void MeteorController::OnFrame() {
    IMonsterController::OnFrame();
    if (!CanBeHarmed() || shownWarning) return;
    SetPosition(Position() - Vec2(0, baseSpeed * moveSpeedMultiplierThisLevel * FrameDelta()));
    // Two units further down, so that it doesn't vanish in view.
    if (Position().y + 2 <= BattleArea().min.y) DestroyEnemy();
}

}  // namespace game
