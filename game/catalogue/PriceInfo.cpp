/*
 * Turns a currency into the item that pays it; none, ads, free and iap come out as gold too, so
 * callers have to tell those apart beforehand.
 */
#include "game/catalogue/PriceInfo.h"

namespace game {

ItemID PriceInfo::CurrencyToItemId(Currency currency) {
    switch (currency) {
        case Currency::diamond:
            return ItemID::diamond;
        case Currency::socialPoint:
            return ItemID::socialPoint;
        case Currency::medal:
            return ItemID::medal;
        default:
            return ItemID::gold;
    }
}

}  // namespace game
