// What the service answers to a player who has lost the last ship of a run.

#include "game/net/ShopReplies.h"
#include "game/net/WebserviceHelper.h"
#include "game/run/GamePlayManager.h"
#include "game/run/ReviveOffer.h"
#include "game/save/DataManager.h"

namespace game {

Request<WSReply<WSReviveResponse>> WebserviceHelper::Revive(const std::string&) {
    const GamePlayManager* run = GamePlayManager::Current();
    const int price =
        run && run->reviveOffer ? run->reviveOffer->DiamondNeedToRevive() : ReviveOffer::noPrice;
    const int left = DataManager::Instance().playerData->diamond - price;
    if (price == ReviveOffer::noPrice || left < 0) return WSError{ErrorCode::serverError};
    return WSReply(WSReviveResponse{.diamond = left});
}

Request<WSReply<WSReviveResponse>> WebserviceHelper::ReviveInDungeonEvent(const std::string& gameId,
                                                                          const std::string&) {
    return Revive(gameId);
}

}  // namespace game
