#pragma once
// Keeps those bonuses of a host up to date that hold only for a while: after misses, in boss fights, while
// the ship stands still. A gun has one from its first shot until it is reset.

#include "game/Game.h"

namespace game {

class GamePlayManager;
class IGunController;

class ConditionalBonuses {
  public:
    ConditionalBonuses(IGunController& gun, GamePlayManager& run);
    void EndAll();  // those that have grown; they may grow again
};

}  // namespace game
