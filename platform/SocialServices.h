#pragma once
// Those who may know the player: a social network, the device's own service for games, and the game centre.
// Who signs in with one of them finds the game again on another device. A desktop has none: signing in fails
// at once, and says so.

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"

namespace platform {

struct SocialUser {
    std::string id;
    std::string name, avatarUrl;  // not every service tells them
    // Proves to a server who asks, so it is never logged, shown or saved. The service renews it in time.
    std::string accessToken;
};

struct SignInResult {
    enum Outcome { Failed, Cancelled, SignedIn };
    Outcome outcome = Failed;
    std::string error;  // why it failed, in the service's own words
};

struct SocialService {
    // Nothing else is asked before this was answered with true. Asked again, it answers at once.
    std::function<engine::Request<bool>()> init = [] { return true; };
    std::function<engine::Request<SignInResult>()> signIn = [] {
        return SignInResult{.error = "This device has no such service."};
    };
    std::function<void()> signOut = [] {};
    std::optional<SocialUser> user;  // who is signed in
};

struct SocialNetwork : SocialService {
    static constexpr const char* permission = "public_profile";  // all that the player is asked for

    // What the network knows about people, by paths such as "/me?fields=first_name".
    struct GraphReply {
        std::string error, json;
    };
    std::function<engine::Request<GraphReply>(const std::string& path)> askGraph = [](const std::string&) {
        return GraphReply{.error = "This device has no such service."};
    };
    std::function<void()> activateApp = [] {};  // tells it that the player came to the game
    engine::Event<bool> onHideGame;             // with whether the game is shown again
};

class SocialServices : public engine::Module {
  public:
    explicit SocialServices(engine::World&) {}
    static SocialServices& Current() { return engine::World::Current().Get<SocialServices>(); }

    SocialNetwork network;
    SocialService gameService, gameCenter;
};

}  // namespace platform
