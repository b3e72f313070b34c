/*
 * A fixed table of what the sign-in services are called, looked up by login type.
 */
#include "game/player/account/LoginService.h"

#include "game/player/account/SocialSignIn.h"

namespace game {

// Of uses the enum's value as index, so the rows must keep the order of LoginType.
static constexpr LoginService services[] = {
    {LoginType::Guest, "guest", "", ""},
    {LoginType::Facebook, "fb", "fb", "Facebook"},
    {LoginType::GooglePlay, "googleplay", "google", "Google"},
    {LoginType::GameCenter, "gamecenter", "gamecenter", "GameCenter"},
};

const LoginService& LoginService::Of(LoginType type) { return services[static_cast<size_t>(type)]; }
const LoginService& LoginService::Present() { return Of(SocialSignIn::LastLogin()); }

}  // namespace game
