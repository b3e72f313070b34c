#pragma once
// What the player gets for an enemy that died: items, and a score that grows with the courage to be near.

#include "game/Game.h"

namespace game {

class IEnemyController;

namespace EnemyRewards {

void Drop(const IEnemyController& dead);
void AddScore(const IEnemyController& dead);

}  // namespace EnemyRewards

}  // namespace game
