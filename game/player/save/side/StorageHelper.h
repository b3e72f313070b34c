#pragma once
// All parts of the progress that have a file of their own, for whoever deals with them together: the
// application, the new day, the cloud, and another player's save. One that isn't in this list is forgotten by
// all of them.

#include <array>
#include <map>
#include <string>
#include <vector>

#include "game/Game.h"

namespace game {

class BaseUserStorage;

namespace StorageHelper {

std::array<BaseUserStorage*, 3> ListAllStorage();
std::vector<BaseUserStorage*> ThoseOfPlayer();

void SaveData();       // what has changed, in the background
void ResetOnNewDay();  // of the service

// Copies of what belongs to a player, by the names of today's files.
using Copies = std::map<std::string, std::string>;
Copies CopyThoseOfPlayer();
void Take(const Copies& copies);  // as far as there are any
// For DataManager::ChangeHands: what has no copy that can be read begins anew.
void ChangeHands(const Copies& copies);

}  // namespace StorageHelper

}  // namespace game
