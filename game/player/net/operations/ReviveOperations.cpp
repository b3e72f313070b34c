// What the service answers to a player who has lost the last ship of a run.

#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/ShopReplies.h"

namespace game {

Request<WSReply<WSReviveResponse>> WebserviceHelper::Revive(const std::string&, int price) {
    const int left = Player().diamond - price;
    if (price < 0 || left < 0) return WSError{ErrorCode::serverError};
    return WSReply(WSReviveResponse{.diamond = left});
}

Request<WSReply<WSReviveResponse>> WebserviceHelper::ReviveInDungeonEvent(const std::string& gameId,
                                                                          const std::string&, int price) {
    return Revive(gameId, price);
}

}  // namespace game
