/*
 * Records bought cards, gives out what they bring and ends them by date. A product's name leads to
 * a card id; BeginPremiumCard enters the card through PurchasePremiumCard, starts or lengthens its
 * daily diamonds, and returns the other rewards for the parcel. ValidatePremiumCardData moves
 * cards between purchasedCards and formerCards as the clock demands. The questions about cards
 * read purchasedCards without looking at dates, so their answers are as fresh as the last
 * validation.
 */
#include "game/player/progress/shop/offers/PremiumCards.h"

#include <algorithm>
#include <functional>

#include "engine/base/Log.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Names.h"
#include "game/player/day/CronJobsController.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/Product.h"

namespace game {

// Points into the vector itself: adding or erasing a card may leave it dangling, so it is for use
// at once.
const PremiumCardDataElement* GetPremiumCardData(std::string_view cardId) {
    const auto& cards = PremiumCards().purchasedCards;
    const auto found = std::ranges::find(cards, cardId, &PremiumCardDataElement::cardId);
    return found == cards.end() ? nullptr : &*found;
}

bool IsPurchasedCard(std::string_view cardId) { return GetPremiumCardData(cardId) != nullptr; }
bool ShouldRemoveAllRV() { return IsPurchasedCard(PremiumCard::super); }

int GetAllQuickClaimPatrolBonus() {
    int bonus = 0;
    for (const PremiumCardDataElement& card : PremiumCards().purchasedCards)
        bonus += card.quickClaimPatrolBonus;
    return bonus;
}

// One that is paid for while the last one still runs goes on from its end.
void PurchasePremiumCard(std::string_view cardId) {
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    if (!info) return LogError("there is no premium card " + std::string(cardId));
    // First, so that a card that has run out is not counted as running, and one in formerCards
    // whose end is still ahead comes back and keeps its remaining days.
    ValidatePremiumCardData();
    auto& cards = PremiumCards().purchasedCards;
    const DateTime now = DateTimeHelper::GetTimeNow();
    const PremiumCardDataElement* before = GetPremiumCardData(cardId);
    // With 10 days left, a card of 30 days ends 40 days from now; without one, 30. The date is
    // copied here because the erase below invalidates the pointer.
    const DateTime from = before ? std::max(before->expiredDate, now) : now;
    std::erase_if(cards, [&](const auto& card) { return card.cardId == cardId; });

    int patrolBonus = 0;
    // Set, not summed: of several such rewards the last one counts.
    for (const WSItemNum& reward : info->rewards)
        if (reward.itemId == ItemID::SPEED_UP_PATROL_LIMIT) patrolBonus = reward.quantity;
    cards.push_back({.purchaseDate = now,
                     .expiredDate = from + TimeSpan::Seconds(static_cast<double>(info->activeDuration)),
                     .cardId = info->cardId,
                     .quickClaimPatrolBonus = patrolBonus});
    DataManager::Save();
    // After the card is in the list and Save was called, so that listeners already find it.
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBuyMonthlyCard);
}

// Of two of a kind the one that ends later stays.
template <class Which>
static size_t MoveCards(std::vector<PremiumCardDataElement>& from, std::vector<PremiumCardDataElement>& to,
                        Which which) {
    for (const PremiumCardDataElement& card : from) {
        if (!which(card)) continue;
        const auto same = std::ranges::find(to, card.cardId, &PremiumCardDataElement::cardId);
        // On equal dates the one in the target stays.
        if (same == to.end())
            to.push_back(card);
        else if (same->expiredDate < card.expiredDate)
            *same = card;
    }
    // Those that lost the comparison go too, so a card never stays in both lists after a move.
    return std::erase_if(from, which);
}

void ValidatePremiumCardData() {
    DataManager& save = DataManager::Instance();
    // One moment is captured for all tests below; with a fresh clock each time, a card could
    // change sides halfway. An end that is exactly now counts as over.
    const auto isOver = [now = DateTimeHelper::GetTimeNow()](const auto& one) {
        return one.expiredDate <= now;
    };
    // On a device that slept for days, a page may look at its cards before those days were paid.
    if (std::ranges::any_of(save.listCronJobs, isOver))
        CronJobsController::ResetOnNewDay(DateTimeHelper::GetTimeNow().Date());
    auto& [cards, former] = PremiumCards();
    // Added with + because both moves must run, which || would not ensure. Either may go first:
    // the later end wins both ways.
    const bool areOthers = MoveCards(cards, former, isOver) + MoveCards(former, cards, std::not_fn(isOver));
    // The erase stands left of || so that ended jobs go even when cards have moved.
    if (std::erase_if(save.listCronJobs, isOver) || areOthers) DataManager::MarkChanged();
}

// Its days follow those that are still to come. These may be fewer than the last card has left: a date that
// was wrong for a while has paid them all.
static void BringDaily(int diamonds, const PremiumCardInfo& card) {
    auto& jobs = DataManager::Instance().listCronJobs;
    const TimeSpan days = TimeSpan::Seconds(static_cast<double>(card.activeDuration));
    // A job belongs to a card by the card's id in extentData. If it runs, only its end moves, and
    // its daily amount stays: 5 days left and a card of 30 make 35.
    const auto running = std::ranges::find(jobs, card.cardId, &CronJobData::extentData);
    if (running == jobs.end())
        InventoryData::AddStackableItem(ItemID::DailyDiamond, diamonds,
                                        {DateTimeHelper::GetTimeNow() + days, card.cardId});
    else
        running->expiredDate = running->expiredDate + days;
}

std::vector<WSRewardData> BeginPremiumCard(std::string_view cardId) {
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    // Before BringDaily, since the validation in it drops ended jobs; otherwise days could be
    // added to an end that has passed.
    PurchasePremiumCard(cardId);
    std::vector<WSRewardData> rewards;
    if (!info) return rewards;
    for (const auto& [item, quantity] : info->rewards)
        if (item == ItemID::DailyDiamond)
            BringDaily(quantity, *info);
        else if (item != ItemID::SPEED_UP_PATROL_LIMIT)  // the card has counted that
            rewards.emplace_back(item, quantity);
    return rewards;
}

static std::string ProductOf(const char* cardId) {
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    return info ? info->iapPackId : std::string();
}

// Any name but that of the super card counts as the normal one, so only the two names listed below
// may come here.
static const char* CardOf(const std::string& name) {
    return name == ProductOf(PremiumCard::super) ? PremiumCard::super : PremiumCard::normal;
}

static const Product cards(
    [] { return Product::Names{ProductOf(PremiumCard::normal), ProductOf(PremiumCard::super)}; },
    [](const std::string& name) -> Parcel { return {.rewards = BeginPremiumCard(CardOf(name))}; },
    [](const std::string& name) { return IsPurchasedCard(CardOf(name)); });

}  // namespace game
