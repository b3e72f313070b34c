#pragma once
// The token by which the service knows a player who plays as guest. Whoever has it is that player, so it is
// kept where only the device can read it. Each installed game begins with one of its own.

#include <string>

#include "game/Game.h"

namespace game {

struct GuestManager {
    static std::string AccessToken();
    static void SetAccessToken(const std::string& token);  // that the service gave out
    // By which other players' boards know a guest. It tells nobody the device.
    static std::string PublicId();
    static void ForgetAccessToken() { SetAccessToken({}); }  // back to the game's own
};

}  // namespace game
