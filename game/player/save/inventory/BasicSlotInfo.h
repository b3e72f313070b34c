#pragma once
// How many pets or pieces of equipment the player has room for, and what the next extension costs. The steps
// are assets/tables/room.json.

#include <algorithm>
#include <vector>

#include "game/catalogue/PriceInfo.h"
#include "game/core/Table.h"

namespace game {

struct BasicSlotInfo {
    int currentSlot = 29;
    PriceInfo priceInfoNeedToExtend;  // a price below 0: there is no further extension
    FIELDS(BasicSlotInfo, currentSlot, priceInfoNeedToExtend)

    void Repair() { currentSlot = std::clamp(currentSlot, 0, 9999); }
    // Takes over the count and the amount; the store package stays.
    void Init(const BasicSlotInfo& other) {
        currentSlot = other.currentSlot;
        priceInfoNeedToExtend.currency = other.priceInfoNeedToExtend.currency;
        priceInfoNeedToExtend.price = other.priceInfoNeedToExtend.price;
    }
};

struct RoomSteps {
    std::vector<BasicSlotInfo> pets, equipments;  // a row for each extension that was bought
    FIELDS(RoomSteps, pets, equipments)

    static const RoomSteps& Instance();
};

}  // namespace game
