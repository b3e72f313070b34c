/*
 * Answers questions that need several records of the save together: which pets fly with a ship,
 * which premium cards are owned, and how configured prices and stage offsets read. The save lives
 * in the DataManager singleton, and functions that need it fetch it on each call, so no state is
 * held here. Buying a card adds it and validation later drops it, while the lookups in between go
 * by presence in the list and compare no dates. ValidatePremiumCardData therefore has to run
 * before a lookup whose answer must respect expiry.
 */
#include "game/save/DataHelper.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Names.h"
#include "game/day/CronJobsController.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/progress/shop/StoreOffers.h"
#include "game/save/DataManager.h"
#include "game/save/pets/PetData.h"
#include "game/save/ships/MountData.h"

namespace game {

DataHelper::SquadData DataHelper::GetSquadData(size_t index) {
    DataManager& save = DataManager::Instance();
    return {save.mountData->GetShipFormation(index), save.petData->GetLeftPetDetail(index),
            save.petData->GetRightPetDetail(index)};
}

DataHelper::SquadData DataHelper::GetSquadData(const std::shared_ptr<MountDetail>& ship) {
    const int index = ship ? DataManager::Instance().mountData->GetShipFormationIndex(*ship) : -1;
    // A null ship and one outside the formation both take the -1 path and come back without pets.
    // The sign is tested before the cast, since -1 as size_t would be a huge index.
    return index < 0 ? SquadData{ship, {}, {}} : GetSquadData(static_cast<size_t>(index));
}

int DataHelper::DroneOfSquad(const PetDetail& pet) {
    const PetData& pets = *DataManager::Instance().petData;
    // Both sides have one place for each squad, so a single index serves both arrays; the lowest
    // squad that holds the id wins.
    for (size_t squad = 0; squad < pets.leftPetDetails.size(); ++squad)
        if (pets.leftPetDetails[squad] == pet.id || pets.rightPetDetails[squad] == pet.id)
            return static_cast<int>(squad);
    return -1;
}

void DataHelper::RemoveDroneOnAllSquad(std::string_view petId) {
    DataManager::Instance().petData->LeaveSquads(std::string(petId));
}

// ---- premium cards

const PremiumCardDataElement* DataHelper::GetPremiumCardData(std::string_view cardId) {
    // The returned pointer leads into purchasedCards, so it must not be kept across a purchase or
    // a validation, which both erase from that list.
    const auto& cards = DataManager::Instance().premiumCardData->purchasedCards;
    const auto found = std::ranges::find(cards, cardId, &PremiumCardDataElement::cardId);
    return found == cards.end() ? nullptr : &*found;
}

bool DataHelper::IsPurchasedCard(std::string_view cardId) { return GetPremiumCardData(cardId) != nullptr; }
bool DataHelper::ShouldRemoveAllRV() { return IsPurchasedCard(PremiumCard::super); }

int DataHelper::GetAllQuickClaimPatrolBonus() {
    int bonus = 0;
    for (const PremiumCardDataElement& card : DataManager::Instance().premiumCardData->purchasedCards)
        bonus += card.quickClaimPatrolBonus;
    return bonus;
}

void DataHelper::PurchasePremiumCard(std::string_view cardId) {
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    if (!info) return LogError("there is no premium card " + std::string(cardId));
    DataManager& save = DataManager::Instance();
    auto& cards = save.premiumCardData->purchasedCards;
    // An older copy of the card and the jobs tied to it go first, so a repeat purchase leaves one
    // entry. The new term runs from now: with 5 of 30 days left, the player has 30 again, not 35.
    std::erase_if(cards, [&](const auto& card) { return card.cardId == cardId; });
    std::erase_if(save.listCronJobs, [&](const auto& job) { return job.extentData == cardId; });

    const DateTime now = DateTimeHelper::GetTimeNow();
    int patrolBonus = 0;
    for (const WSItemNum& reward : info->rewards)
        if (reward.itemId == ItemID::SPEED_UP_PATROL_LIMIT) patrolBonus = reward.quantity;
    cards.push_back({.purchaseDate = now,
                     .expiredDate = now + TimeSpan::Seconds(static_cast<double>(info->activeDuration)),
                     .cardId = info->cardId,
                     .quickClaimPatrolBonus = patrolBonus});
    // Comes before the event, so listeners find the new card already in the list.
    DataManager::Save();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBuyMonthlyCard);
}

void DataHelper::ValidatePremiumCardData() {
    DataManager& save = DataManager::Instance();
    const auto isOver = [now = DateTimeHelper::GetTimeNow()](const auto& one) {
        return one.expiredDate <= now;
    };
    // On a device that slept for days, a page may look at its cards before those days were paid.
    if (std::ranges::any_of(save.listCronJobs, isOver))
        CronJobsController::ResetOnNewDay(DateTimeHelper::GetTimeNow().Date());
    // The sum makes both erasures run; with || a removed card would skip the clearing of the jobs.
    if (std::erase_if(save.premiumCardData->purchasedCards, isOver) +
        std::erase_if(save.listCronJobs, isOver))
        DataManager::MarkChanged();
}

bool DataHelper::DoubleFirstBuyDiamond(std::string_view packId) {
    const auto& event = DataManager::Instance().metaEvent_DoubleFirstBuyDiamond;
    return event && event->HasStarted() && event->IsStillActive() && event->CanBuyX2(packId);
}

// ---- how tables and remote values write

std::vector<PriceInfo> DataHelper::Convert(std::string_view listPrices) {
    std::vector<PriceInfo> prices;
    if (listPrices.empty()) return prices;
    for (const std::string_view item : Split(listPrices, '/')) {
        const auto parts = Split(item, ':');
        const std::string name = ToLower(Trim(parts[0]));
        const auto& known = NamesOf(PriceInfo::Currency{}).entries;
        // Names compare without regard to case. An entry with no colon or with an unknown currency
        // is logged and left out while the rest is kept: "gold:500/diamond" yields just the 500
        // gold.
        const auto currency =
            std::ranges::find_if(known, [&](const auto& entry) { return ToLower(entry.name) == name; });
        if (parts.size() < 2 || currency == known.end())
            LogError("\"" + std::string(item) + "\" is no price");
        else
            prices.push_back({.price = NumberOr(Trim(parts[1]), 0),
                              .currency = static_cast<PriceInfo::Currency>(currency->value)});
    }
    return prices;
}

float DataHelper::OffsetAtStage(std::string_view rawOffset, int stage) {
    // Bounds are inclusive and the first matching range wins. With "1:10:0.5,11:30:1.5", stage 10
    // gives 0.5, stage 11 gives 1.5 and stage 31 falls through to 0.
    for (const std::string_view range : Split(rawOffset, ',')) {
        const auto parts = Split(range, ':');
        if (parts.size() >= 3 && NumberOr(Trim(parts[0]), 0) <= stage && stage <= NumberOr(Trim(parts[1]), 0))
            return NumberOr(Trim(parts[2]), 0.0f);
    }
    return 0;
}

}  // namespace game
