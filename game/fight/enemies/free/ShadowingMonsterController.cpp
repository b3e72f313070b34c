/*
 * Keeps a monster level with the ship from left to right, at the height that Install drew for it.
 * Fly either follows or leaves, and isLeaving decides which; once set, it stays so until the next
 * Install, even if a ship is back.
 */
#include "game/fight/enemies/free/ShadowingMonsterController.h"

#include "game/core/Chance.h"
#include "game/fight/combat/FightArea.h"
#include "game/fight/combat/FindTargetController.h"

namespace game {

DESCRIBE(ShadowingMonsterController) { AUTHORED(speed, yPositionRange); }

void ShadowingMonsterController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    FreeMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    isLeaving = false;
    const float side = Chance().Share() > 0.5f ? 1.0f : -1.0f;
    // Half its width beyond the edge hides it just fully. The same distance serves both sides, so
    // x = 0 is taken as the middle.
    const float justOutside = BattleArea().max.x + bodyCharInfo.sizeOnCamera.x / 2;
    GetObject().JumpTo({side * justOutside, OnThisScreen({0, yPositionRange.Draw(Chance())}).y});
}

void ShadowingMonsterController::Fly(float seconds) {
    if (IsHeld()) return;
    const float step = speed * moveSpeedMultiplierThisLevel * seconds;
    const Object* ship = FindTargetController::FindPlayer();
    isLeaving = isLeaving || state == State::retreat || !ship;
    if (isLeaving) {
        SetPosition(Position() + Vec2(step, 0));
        if (Position().x > BattleArea().max.x + 1) DestroyEnemy();
        return;
    }
    const float way = ship->Position().x - Position().x;
    // Nearer than one step it stands still, or it would overshoot and tremble around the ship.
    if (std::abs(way) > step) SetPosition(Position() + Vec2(std::copysign(step, way), 0));
}

}  // namespace game
