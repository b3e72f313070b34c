#pragma once
// What fighters may do now. Everybody asks here, so that all of them stop together: between stages, after the
// end, while the ship is changed.

#include "game/Game.h"

namespace engine {
struct Finger;
}

namespace game {

class GamePlayManager;
class IGunController;
class IMountController;
class ItemController;

namespace CheckLogicGamePlay {

// Guns that are shown in the menu always may.
bool CanAttack(const IGunController& gun);
bool CanCollectItem(const ItemController& item);
bool CheckIncreaseTimeScaleNow(const GamePlayManager& run);
bool CheckCanAddScoreBonus(const GamePlayManager& run);
bool CheckCanPause(const GamePlayManager& run);
// A finger that goes down now means the fight, not a button.
bool CheckCanLetTouchDownInGame(const GamePlayManager& run, const Finger& finger);

// ---- the ship; none of them without a run
bool CanBeSetUpSkill(const IMountController& ship);
bool CheckCanBeCollided(const IMountController& ship);
bool CheckCanBurningLife(const IMountController& ship);
bool CheckCanCountDownTimeOfPartner(const IMountController& ship);
bool CheckCanGetItemPowerUpAttack(const IMountController& ship);

}  // namespace CheckLogicGamePlay

}  // namespace game
