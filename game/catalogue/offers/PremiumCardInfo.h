#pragma once
// Cards that are paid for a month: diamonds at once and every day, and flights without ads. How many diamonds
// can be changed from outside. The table is assets/tables/offers/premiumCards.json.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Texts.h"
#include "game/core/ItemID.h"
#include "game/core/Table.h"

namespace game {

struct WSItemNum {
    ItemID itemId = ItemID::none;
    int quantity = 0;
    FIELDS(WSItemNum, itemId, quantity)
};

struct PremiumCardInfo {
    std::string cardId;
    Term localizedName;
    int64_t activeDuration = 0;  // seconds
    int levelRequired = 0;
    std::string iapPackId;  // a product, without the package
    std::vector<WSItemNum> rewards;
    FIELDS(PremiumCardInfo, cardId, localizedName, activeDuration, levelRequired, iapPackId, rewards)
};

struct DOPremiumCardInfo {
    std::vector<PremiumCardInfo> cardInfos;
    FIELDS(DOPremiumCardInfo, cardInfos)

    static std::optional<PremiumCardInfo> GetCardInfo(std::string_view cardId);
};

}  // namespace game
