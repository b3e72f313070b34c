#pragma once
// How many pets or pieces of equipment the player has room for, and what the next extension costs.

#include "game/catalogue/PriceInfo.h"

namespace game {

struct BasicSlotInfo {
    int currentSlot = 29;
    PriceInfo priceInfoNeedToExtend;  // a price below 0: there is no further extension
    FIELDS(BasicSlotInfo, currentSlot, priceInfoNeedToExtend)

    // Takes over the count and the amount; the store package stays.
    void Init(const BasicSlotInfo& other) {
        currentSlot = other.currentSlot;
        priceInfoNeedToExtend.currency = other.priceInfoNeedToExtend.currency;
        priceInfoNeedToExtend.price = other.priceInfoNeedToExtend.price;
    }
};

}  // namespace game
