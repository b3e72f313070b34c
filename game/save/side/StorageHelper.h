#pragma once
// All parts of the player's progress that have a file of their own, for whoever deals with them together: the
// application, the new day, the cloud.

#include <array>

#include "game/Game.h"

namespace game {

class BaseUserStorage;

namespace StorageHelper {

std::array<BaseUserStorage*, 2> ListAllStorage();

void SaveData();       // what has changed, in the background
void ResetOnNewDay();  // of the service

}  // namespace StorageHelper

}  // namespace game
