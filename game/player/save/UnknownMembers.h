#pragma once
// What a later version of the game has written into the save, and this one has no member for: whole records,
// and members of those that this one knows. They are written again as they were, so that nobody loses
// anything by playing on an older device now and then.

#include <map>
#include <string>

#include "engine/base/Json.h"
#include "game/Game.h"

namespace game {

// By the record that they belong to, none for the save itself: "\"pearls\":7,\"tickets\":[1,2],".
using UnknownMembers = std::map<std::string, std::string>;

UnknownMembers FindUnknownMembers(const JsonValue& save, const Type& type);
void WriteUnknownMembers(const UnknownMembers& unknown, std::string& save);

}  // namespace game
