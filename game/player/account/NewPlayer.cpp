/*
 * Settles the name and the first ship of a new player. Begin starts Settle, which finds a name,
 * asks the service, and only after its consent writes both down, saves and answers. A refusal
 * leaves the save as it was.
 */
#include "game/player/account/NewPlayer.h"

#include "engine/base/Log.h"
#include "engine/scene/Within.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/PlainLine.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/LoadingCanvas.h"

namespace game {

DESCRIBE(NewPlayer) { AUTHORED(ship); }

Request<bool> NewPlayer::Begin() {
    const Answer<bool> isSettled;
    StartRoutine(Settle(isSettled));
    return isSettled;
}

// As the sign-in service calls the player; not all of them do.
static std::string NameBy(LoginType login, const std::string& firstName) {
    if (!firstName.empty()) return firstName;
    const SocialUser* user = SocialSignIn::User(login);
    // Facebook without a first name falls through to Facebook and a number below a million; other
    // logins without a name become something like Guest4821.
    if (login != LoginType::Facebook && user && !user->name.empty()) return user->name;
    return (login == LoginType::Facebook ? "Facebook" : "Guest") +
           std::to_string(World::Current().random.Below(1'000'000));
}

bool NewPlayer::IsNumbered(std::string_view name) {
    constexpr std::string_view given = "Guest";
    // Guest12 is numbered, and so is a bare Guest; Guest12a and Facebook12 are not.
    return name.starts_with(given) && name.find_first_not_of("0123456789", given.size()) == name.npos;
}

Routine NewPlayer::Settle(Answer<bool> isSettled) {
    const Hold busy = LoadingCanvas::Show();
    const LoginType login = SocialSignIn::LastLogin();
    std::string firstName;
    // May come back empty, for which NameBy has its fallbacks.
    if (login == LoginType::Facebook)
        firstName = co_await Within(5, SocialSignIn::Current().LoadFBFirstName());
    const std::string name = PlainLine(NameBy(login, firstName), longestPlayerName);
    const auto reply = co_await WebserviceHelper::ChooseName();
    if (!reply) co_return reply.Error().Show();
    if (!reply->accessToken.empty()) WebserviceHelper::Current().accessToken = reply->accessToken;
    WriteDown(name, ship);
    DataManager::Save();
    isSettled(true);
}

void NewPlayer::WriteDown(const std::string& name, MountType ship) {
    // A ship that the player doesn't have leaves the slot alone; the name is written either way.
    if (Ships().GetMountDetail(ship))
        Nests().slot1.mountType = ship;
    else
        LogError("a new player has no ship");
    Player().name = name;
}

}  // namespace game
