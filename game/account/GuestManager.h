#pragma once
// The token by which the service knows a player who plays as guest. Whoever has it is that player, so it is
// kept where only the device can read it.

#include <string>

#include "game/Game.h"

namespace game {

struct GuestManager {
    static constexpr const char* accessTokenDefault = "guest";  // until the service gives one out

    static std::string AccessToken();
    static void SetAccessToken(const std::string& token);
    static void ForgetAccessToken() { SetAccessToken(accessTokenDefault); }
};

}  // namespace game
