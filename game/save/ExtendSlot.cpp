/*
 * Checks whether more room can be bought, asks the service, and takes over its answer. Refusals
 * found here are told through the callback at once, without a request.
 */
#include "game/save/ExtendSlot.h"

#include "game/net/WebserviceHelper.h"
#include "game/save/DataManager.h"
#include "game/save/InventoryData.h"
#include "game/save/PlayerData.h"

namespace game {

void ExtendSlot(BasicSlotInfo& room, void (*request)(const WSAnswer<WSExtendSlot>&),
                const ExtendSlotTold& result) {
    using Status = ExtendSlotResult::Status;
    const PriceInfo& price = room.priceInfoNeedToExtend;
    if (price.price < 0) return result({Status::MaximumSlot});
    if (price.currency == PriceInfo::Currency::gold && !CanBuyWithPrice(price))
        return result({Status::NotEnoughGold});
    if (price.currency == PriceInfo::Currency::diamond && !CanBuyWithPrice(price))
        return result({Status::NotEnoughDiamond});
    // The room is held by reference and must outlive the request, while the callback is copied.
    // Balances are replaced with the service's figures, not reduced by the price here.
    request([&room, result](const auto& error, const WSExtendSlot& reply) {
        if (error) return result({Status::ErrorFromServer, *error});
        PlayerData& player = *DataManager::Instance().playerData;
        room = reply.basicSlotInfo;
        player.gold = reply.gold;
        player.SetDiamond(reply.diamond);
        DataManager::MarkChanged();
        result({Status::Successful});
    });
}

}  // namespace game
