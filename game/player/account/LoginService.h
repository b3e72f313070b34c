#pragma once
// The services that a player may sign in with, by the names that others know them by.

#include "game/core/Names.h"

namespace game {

struct LoginService {
    LoginType type;
    const char* kind;        // to the game's own service, and in events such as "link_fb"
    const char* signIn;      // in "signin_start_fb"
    const char* socialType;  // to analytics

    static const LoginService& Of(LoginType type);
    static const LoginService& Present();  // that the player used last; a guest's own
};

}  // namespace game
