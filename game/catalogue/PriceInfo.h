#pragma once
// What something costs: an amount of one currency, or a package of the store.

#include <string>

#include "engine/base/Type.h"
#include "game/core/ItemID.h"

namespace game {

struct PriceInfo {
    enum class Currency : int32_t { none = -1, gold, diamond, socialPoint, medal, ads, free, iap };
    MEMBER_ENUM_NAMES(Currency, none, gold, diamond, socialPoint, medal, ads, free, iap)

    std::string packId;
    int price = 0;
    Currency currency = Currency::gold;
    FIELDS(PriceInfo, packId, price, currency)

    static ItemID CurrencyToItemId(Currency currency);
};

}  // namespace game
