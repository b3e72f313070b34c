/*
 * Sells the next step of room, for pets and equipment alike. The price is checked, the service is
 * asked, and after its consent payment, count and new size change together.
 */
#include "game/player/save/inventory/ExtendSlot.h"

#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"

namespace game {

static const TablesAt<RoomSteps> table("room");
const RoomSteps& RoomSteps::Instance() { return Table<RoomSteps>("room"); }

using Status = ExtendSlotResult::Status;

static Status Check(const PriceInfo& price) {
    // Has to come first, because CanBuyWithPrice lets a price below 0 pass.
    if (price.price < 0) return Status::MaximumSlot;
    if (CanBuyWithPrice(price)) return Status::Successful;
    return price.currency == PriceInfo::Currency::gold ? Status::NotEnoughGold : Status::NotEnoughDiamond;
}

Request<ExtendSlotResult> ExtendSlot(BasicSlotInfo& room, int& bought,
                                     const std::vector<BasicSlotInfo>& steps, Request<WSReply<>> (*ask)()) {
    if (const Status status = Check(room.priceInfoNeedToExtend); status != Status::Successful)
        return ExtendSlotResult{status};
    // Holds room, bought and steps by reference, so they must outlive the wait.
    return ask().Then(DataManager::Life(), [&](const WSReply<>& reply) -> ExtendSlotResult {
        if (!reply) return {Status::ErrorFromServer, *reply.error};
        // Row 0 is the room at the start: the first purchase leads to row 1.
        const size_t next = static_cast<size_t>(std::max(bought, 0)) + 1;
        if (next >= steps.size()) return {Status::MaximumSlot};
        // Checks the balance again after the wait, and must precede Init, which overwrites this
        // price.
        if (!ConsumeCash(room.priceInfoNeedToExtend)) return {Check(room.priceInfoNeedToExtend)};
        bought = static_cast<int>(next);
        room.Init(steps[next]);
        DataManager::MarkChanged();
        return {Status::Successful};
    });
}

}  // namespace game
