/*
 * Turns a paid card into what the player gets, for the store's product as well as for other
 * callers of BeginPremiumCard. The purchase goes into the save first, then the card's rewards are
 * split: daily diamonds go into the inventory with the card's expiry date, and the rest goes back
 * to the caller, who has to hand it out.
 */
#include "game/progress/shop/PremiumCards.h"

#include "game/core/Names.h"
#include "game/progress/shop/StoreOffers.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/save/inventory/InventoryData.h"
#include "game/services/Product.h"

namespace game {

std::vector<WSRewardData> BeginPremiumCard(std::string_view cardId) {
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    DataHelper::PurchasePremiumCard(cardId);
    const PremiumCardDataElement* card = DataHelper::GetPremiumCardData(cardId);
    std::vector<WSRewardData> rewards;
    if (!info || !card) return rewards;
    for (const auto& [item, quantity] : info->rewards)
        if (item == ItemID::DailyDiamond)
            InventoryData::AddStackableItem(item, quantity, {card->expiredDate, card->cardId});
        else if (item != ItemID::SPEED_UP_PATROL_LIMIT)  // the card has counted that
            rewards.emplace_back(item, quantity);
    return rewards;
}

static std::string ProductOf(const char* cardId) {
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    return info ? info->iapPackId : std::string();
}

static const Product cards(
    [] {
        return Product::Names{ProductOf(PremiumCard::normal), ProductOf(PremiumCard::super)};
    },
    [](const std::string& name) -> Parcel {
        const char* const card =
            name == ProductOf(PremiumCard::super) ? PremiumCard::super : PremiumCard::normal;
        // The VIP bonus sees only what BeginPremiumCard hands back, so the daily diamonds are
        // stored without it.
        return {.rewards = WithVipBonus(BeginPremiumCard(card))};
    });

}  // namespace game
