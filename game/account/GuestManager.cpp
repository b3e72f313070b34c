/*
 * Keeps the guest's token in protected storage, and moves one that is still in the preferences
 * over when it is first read.
 */
#include "game/account/GuestManager.h"

#include "engine/files/Preferences.h"
#include "platform/ProtectedStorage.h"

namespace game {

static constexpr const char* keyDatabase = "AccessTokenPlayAsGuest";

std::string GuestManager::AccessToken() {
    // Earlier versions kept it in the preferences, for all to read.
    if (const std::string old = Preferences::Current().Text(keyDatabase); !old.empty()) {
        SetAccessToken(old);
        return old;
    }
    const std::string token = platform::ProtectedStorage::Text(keyDatabase);
    return token.empty() ? accessTokenDefault : token;
}

void GuestManager::SetAccessToken(const std::string& token) {
    const bool isKept =
        platform::ProtectedStorage::Set(keyDatabase, token == accessTokenDefault ? "" : token);
    // The old copy goes only once the protected one is written, so a failed write leaves the token
    // readable.
    if (isKept) Preferences::Current().Remove(keyDatabase);
}

}  // namespace game
