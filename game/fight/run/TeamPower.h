#pragma once
// How strong the player's side is, as one number: the damage that its guns do in a second to whom they hit,
// with what they freeze, burn and poison. The toughness of monsters follows it.

#include "game/Game.h"

namespace game {

class GamePlayManager;
class IGunController;
class IPetController;

namespace TeamPower {

float Total(const GamePlayManager& run);
float Of(const IGunController& gun, int bulletsEachShot);
float Of(const IPetController& pet);

}  // namespace TeamPower

}  // namespace game
