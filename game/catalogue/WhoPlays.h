#pragma once
// The little that tables have to know of whoever plays. The rooms that keep it answer:
// game/player/save/WhoPlays.cpp.

#include "game/core/ItemID.h"

namespace game {

int MapOfPlayer();              // the one that the story has come to
MountType FirstShipOfPlayer();  // whose hearts tables call those of the own ship

}  // namespace game
