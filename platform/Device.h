#pragma once
// The phone itself. On a desktop its identity is made up once and kept with the game's data.

#include <string>

namespace platform {

// The same for as long as the game stays installed; never shown or logged.
std::string DeviceId();

}  // namespace platform
