/*
 * Finds out whether the internet can be reached by asking for its time and dropping the time
 * itself.
 */
#include "game/net/CheckInternet.h"

#include "game/core/DateTimeHelper.h"

namespace game {

Request<bool> CheckInternet::AskTimeServer() {
    const Answer<bool> isOnline;
    DateTimeHelper::Instance().GetInternetTimeNowAsync(
        nullptr, [isOnline](DateTime, bool isFromInternet) { isOnline(isFromInternet); });
    return isOnline;
}

}  // namespace game
