/*
 * Falls at a steady pace scaled by the level, and is removed once it is 2 units below the battle
 * area.
 */
#include "game/enemies/monsters/MeteorController.h"

#include "engine/motion/Smooth.h"
#include "game/combat/BattleArea.h"
#include "game/guns/bullets/IBulletInfo.h"

namespace game {

DESCRIBE(MeteorController) { AUTHORED(baseSpeed); }

void MeteorController::Run() {
    IMonsterController::Run();
    state = State::attack;  // it can be broken before it is seen
}

void MeteorController::SetUpHit(IBulletInfo& shot, Vec2) {
    // The base is not called, so a shot of another style leaves no trace at all.
    if (canBeDamaged && shot.style == IBulletInfo::BulletStyle::skill) SetUpDie();
}

void MeteorController::OnFrame() {
    IMonsterController::OnFrame();
    // Tested after the base has had its frame, so that one already finished is not moved or
    // destroyed again.
    if (!CanBeHarmed()) return;
    SetPosition(Position() - Vec2(0, baseSpeed * moveSpeedMultiplierThisLevel * FrameDelta()));
    if (Position().y + 2 <= BattleArea().min.y) DestroyEnemy();
}

}  // namespace game
