/*
 * Finds a premium card by its id and puts the diamond amounts of the remote config over those of
 * the table. The table's check logs missing cards and unknown products.
 */
#include "game/catalogue/offers/PremiumCardInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/core/Names.h"

namespace game {

namespace {

const TablesAt<DOPremiumCardInfo> table("offers/premiumCards", [](const DOPremiumCardInfo& cards) {
    for (const char* id : {PremiumCard::normal, PremiumCard::super})
        if (!std::ranges::count(cards.cardInfos, id, &PremiumCardInfo::cardId))
            LogError(std::string("assets/tables/offers/premiumCards.json: there is no card ") + id);
    for (const PremiumCardInfo& card : cards.cardInfos)
        if (!std::ranges::count(ProductNames(), card.iapPackId))
            LogError("assets/tables/offers/premiumCards.json: the shop has no product " + card.iapPackId);
});

}  // namespace

std::optional<PremiumCardInfo> DOPremiumCardInfo::GetCardInfo(std::string_view cardId) {
    const auto& cards = Table<DOPremiumCardInfo>("offers/premiumCards").cardInfos;
    const auto found = std::ranges::find(cards, cardId, &PremiumCardInfo::cardId);
    if (found == cards.end()) return std::nullopt;
    // A copy, because the table is constant and the amounts below may differ from it.
    PremiumCardInfo card = *found;
    // The loop goes on after a match, so with two sets for one card the later one wins.
    for (const PremiumCardInfoDiamond& set : RemoteConfig::Get<ShopConfig>().premiumCards)
        if (set.CardId == cardId)
            for (WSItemNum& reward : card.rewards) {
                // Only rewards that the card already has are changed; a set amount adds none. An
                // amount of 0 replaces the table's as well.
                if (reward.itemId == ItemID::diamond) reward.quantity = set.instantDiamond;
                if (reward.itemId == ItemID::DailyDiamond) reward.quantity = set.dailyDiamond;
            }
    return card;
}

}  // namespace game
