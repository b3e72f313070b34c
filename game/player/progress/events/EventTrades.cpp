/*
 * Carries out the trades of live events: points or letters for rewards, diamonds for an egg. Each
 * trade first checks the event's time and its limit, then takes the payment and counts the trade.
 * Exchanges for letters and purchases of eggs pay inside a callback handed to ReceiveReward, while
 * points are paid before it is called. The event's own eggs are available only inside an OnlyNow
 * scope, which both buying and asking for chances open.
 */
#include "game/player/progress/events/EventTrades.h"

#include <algorithm>
#include <iterator>

#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/IEventInfo.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/rewards/Chances.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"

namespace game::EventTrades {

// ---- exchanges

template <class Record>
static Status Check(const Record& event, bool hasEnough) {
    // The order decides what the player is told: in an event that has ended, too few points still
    // gives Over.
    if (!event.IsOn()) return Status::Over;
    if (event.exchangedRewardCount >= event.maxExchangeReward) return Status::NoneLeft;
    return hasEnough ? Status::Successful : Status::NotEnough;
}

Status CanExchange(const EggPointsEvent& points) {
    return Check(points, points.totalPoint >= points.pointNeedToClaimReward);
}

Status CanExchange(const LettersEvent& word) {
    const auto& held = word.myWordQuantity;
    // all_of is true for an empty list, so a word without places has to be turned down separately.
    return Check(word, !held.empty() && std::ranges::all_of(held, [](int letters) { return letters > 0; }));
}

static bool ComesByLetter(const WSRewardData& reward) {
    return reward.item && IsItemWithin(reward.item->infoId, ItemID::petEgg1, ItemID{1999});
}

static void SendByLetter(const std::vector<WSRewardData>& rewards) {
    // In seconds: 8,553,600, which fits an int.
    constexpr int days = 99 * 24 * 60 * 60;
    for (const WSRewardData& reward : rewards)
        MailBox().CreateAndAddNewMail("Event Reward", MailDetail::MailType::Event, reward, days);
}

Traded Exchange(EggPointsEvent& points) {
    if (const Status status = CanExchange(points); status != Status::Successful) return {status};
    std::vector<WSRewardData> atOnce, letters;
    // Sorted before anything is paid: rewards that can't be given drop out, and if none remain the
    // trade is refused with the points untouched.
    for (const WSRewardData& reward : points.rewards)
        if (CanBeGiven(reward)) (ComesByLetter(reward) ? letters : atOnce).push_back(reward);
    if (atOnce.empty() && letters.empty()) return {Status::NoneLeft};
    // Paid and counted ahead of the giving, so that what is saved afterwards includes both. With
    // 250 points at 100 each, 150 remain.
    points.totalPoint -= points.pointNeedToClaimReward;
    ++points.exchangedRewardCount;
    SendByLetter(letters);
    Traded traded{Status::Successful};
    // ReceiveReward isn't called when everything goes by letter, so the payment and the mail are
    // saved here.
    if (atOnce.empty())
        DataManager::Save();
    else
        traded.rewards = ReceiveReward(atOnce);
    std::ranges::copy(letters, std::back_inserter(traded.rewards));
    return traded;
}

Traded Exchange(LettersEvent& word) {
    if (const Status status = CanExchange(word); status != Status::Successful) return {status};
    // The letters are taken in the callback, not before the call, so an answer without rewards
    // needs no refund here. CanExchange has already found a letter for each place, hence the plain
    // true.
    const Received given = ReceiveReward(word.rewards, [&word] {
        word.ConsumeWordQuantity();
        ++word.exchangedRewardCount;
        return true;
    });
    return {given.answer == Received::Answer::Given ? Status::Successful : Status::NoneLeft, given};
}

// ---- eggs of their own

PriceInfo PriceOfEgg(const IEventData& sale) { return Diamonds(IEventInfo::Of(sale.myType)->diamondCost); }
int MostEggs(const IEventData& sale) { return IEventInfo::Of(sale.myType)->limitMax; }

// Its pets and chances are in this egg alone, and in none that is opened before or after.
struct OnlyNow {
    // A reference into the sale, which must outlive this guard. The destructor resets it on every
    // way out of the scope, early returns and exceptions included.
    bool& available;
    explicit OnlyNow(auto& sale) : available(sale.available) { available = true; }
    ~OnlyNow() { available = false; }
};

template <class Sale>
static Traded Buy(Sale& sale, int Sale::* bought, ItemID egg) {
    if (!sale.IsOn()) return {Status::Over};
    if (sale.*bought >= MostEggs(sale)) return {Status::NoneLeft};
    // Has to stand before ReceiveReward, so that the egg is opened while the sale is available.
    const OnlyNow now(sale);
    const Received given = ReceiveReward(
        {{egg, 1}},
        [&] {
            // A purchase counts towards the limit only once the diamonds are gone.
            if (!ConsumeCash(PriceOfEgg(sale))) return false;
            ++(sale.*bought);
            return true;
        },
        Source::Shop);
    switch (given.answer) {
        // Passed on as too few diamonds, the one case in which the callback above says no.
        case Received::Answer::TakenBefore:
            return {Status::NotEnough};
        case Received::Answer::Empty:
            return {Status::NoneLeft};
        default:
            return {Status::Successful, given};
    }
}

Traded BuyEgg(PetEggEvent& sale) {
    Traded traded = Buy(sale, &PetEggEvent::petBuyCount, ItemID::petEgg3);
    // A refused purchase has no rewards, so the count is 0 and no mission hears of it.
    if (const auto pets =
            std::ranges::count(traded.rewards, WSRewardData::RewardType::pet, &WSRewardData::Kind))
        ProgressReports::Current().onMissionValue(MissionValueType::BuyPet, static_cast<int>(pets));
    return traded;
}

Traded BuyEgg(EquipmentEggEvent& sale) {
    return Buy(sale, &EquipmentEggEvent::equipmentBuyCount, ItemID::equipmentEgg3);
}

std::vector<ChancesOfStars> ChancesOfEgg(PetEggEvent& sale) {
    // Asking needs the same switch as buying, which is why the sale isn't const here.
    const OnlyNow now(sale);
    return ChancesIn(ItemID::petEgg3);
}
std::vector<ChancesOfStars> ChancesOfEgg(EquipmentEggEvent& sale) {
    const OnlyNow now(sale);
    return ChancesIn(ItemID::equipmentEgg3);
}

}  // namespace game::EventTrades
