#pragma once
// Secrets that survive restarts, such as a guest's access token: where nobody but the player can read them,
// and neither logs nor copies of the preferences show them. On a desktop each is a file that only the player
// may open; a phone has a store of its own for keys.

#include <string>
#include <string_view>

namespace platform {

class ProtectedStorage {
  public:
    static std::string Text(std::string_view key);                 // empty for none
    static bool Set(std::string_view key, std::string_view text);  // empty: forgotten. False when it can't
};

}  // namespace platform
