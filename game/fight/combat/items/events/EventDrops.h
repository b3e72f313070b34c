#pragma once
// What enemies leave behind while live events are on: letters of a word from magic chests and bosses, and
// lanterns from the kinds that pay with them.

#include "game/Game.h"

namespace game {

class IEnemyController;

namespace EventDrops {

void CreateItemWordEvent(Vec2 position, bool isBoss);  // by chance; nothing in a run without a word
void PayCurrency(const IEnemyController& dead);

}  // namespace EventDrops

}  // namespace game
