#pragma once
// Where a player's copies lie in the cloud, by the id that the sign-in service has for them, and how they are
// read.

#include <string>

#include "engine/scene/Routine.h"
#include "platform/CloudFiles.h"

namespace game::CloudCopies {

// The first version wrote plain text there; packed copies have a name of their own beside it.
std::string PlainName(const std::string& id);
std::string PackedName(const std::string& id);
std::string SideName(const std::string& id, const char* file);  // of what has files beside the save

constexpr int damaged = -2;  // which trying again won't mend

// The packed copy, or else the plain one; either way its text.
Routine ReadText(std::string packed, std::string plain, std::string token,
                 platform::CloudFiles::Reply* reply);

}  // namespace game::CloudCopies
