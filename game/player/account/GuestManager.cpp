/*
 * Chooses the token that a guest plays with: an old one from the preferences, else the one the
 * service gave, else one made here on first use. The last two have separate keys, so forgetting
 * the given token brings back the game's own.
 */
#include "game/player/account/GuestManager.h"

#include <random>

#include "engine/base/Md5.h"
#include "engine/files/Preferences.h"
#include "platform/Device.h"
#include "platform/ProtectedStorage.h"

namespace game {

static constexpr const char *keyDatabase = "AccessTokenPlayAsGuest", *keyOfThisGame = "GuestOfThisGame";

using platform::ProtectedStorage;

// Nobody can guess it, which the game's own chance wouldn't promise.
static std::string MakeToken() {
    // A hex digit carries 4 bits, so 32 of them make 128.
    std::random_device chance;
    std::string token;
    while (token.size() < 32) token += "0123456789abcdef"[chance() % 16];
    return token;
}

std::string GuestManager::AccessToken() {
    // Earlier versions kept it in the preferences, for all to read.
    if (const std::string old = Preferences::Current().Text(keyDatabase); !old.empty()) {
        SetAccessToken(old);
        return old;
    }
    if (const std::string given = ProtectedStorage::Text(keyDatabase); !given.empty()) return given;
    std::string own = ProtectedStorage::Text(keyOfThisGame);
    if (own.empty()) ProtectedStorage::Set(keyOfThisGame, own = MakeToken());
    return own;
}

std::string GuestManager::PublicId() { return Md5("guest of " + platform::DeviceId()); }

void GuestManager::SetAccessToken(const std::string& token) {
    // The old entry goes only once the protected storage holds the token.
    if (ProtectedStorage::Set(keyDatabase, token)) Preferences::Current().Remove(keyDatabase);
}

}  // namespace game
