/*
 * Sells eggs and chests for cash or a video and gives the free ones away. Every sale goes through
 * Sell, which hands the payment to ReceiveReward as a callback; whatever must change together with
 * the payment, such as tickets, event points and countdowns, happens inside that callback. Log
 * events and most mission reports follow only once the sale has succeeded. The shelf and the gifts
 * differ in how they find the egg, the price and the next free time.
 */
#include "game/player/progress/shop/eggs/EggShop.h"

#include <algorithm>

#include "game/catalogue/Terms.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/catalogue/shop/ShopInfo.h"
#include "game/catalogue/shop/ShopSuperBonusInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game::EggShop {

namespace {

bool IsOnShelf(ItemID egg) {
    return std::ranges::count(ShopInfo::Instance().eggInfos, egg, &EggInShopInfo::itemId) > 0;
}

PriceInfo Times(PriceInfo price, int quantity) {
    // Ten cost as much as nine: at 100 each, ten come to 900. Other quantities are simply
    // multiplied.
    price.price *= quantity == 10 ? 9 : quantity;
    return price;
}

// ---- the best two

// What counts them, what is told of them, and when the next one is free.
struct Premium {
    ItemID egg;
    DateTime ShopData::* next;
    ShopConfig::Pause ShopConfig::* countdown;
    int ShopSuperBonusInfo::TicketEarnedPerEgg::* tickets;
    int EggPointsEvent::* points;
    const char *bought, *boughtAfterPurchase;
};
// An egg listed here can be had for a video and earns tickets and event points from the shelf.
// Others on the shelf are sold without these extras.
constexpr Premium premium[] = {
    {ItemID::petEgg2, &ShopData::nextFreePremiumDroneChest, &ShopConfig::freePremiumPetEgg,
     &ShopSuperBonusInfo::TicketEarnedPerEgg::petEgg, &EggPointsEvent::pointBonusWhenBuyRarePetEgg,
     "buy_egg_premium", "iap_to_gacha_premium_box"},
    {ItemID::equipmentEgg2, &ShopData::nextFreePremiumEquipmentChest, &ShopConfig::freePremiumEquipmentEgg,
     &ShopSuperBonusInfo::TicketEarnedPerEgg::equipmentChest,
     &EggPointsEvent::pointBonusWhenBuyRareEquipmentEgg, "buy_chest_premium", "iap_to_gacha_equipment"},
};
const Premium* FindPremium(ItemID egg) {
    const auto found = std::ranges::find(premium, egg, &Premium::egg);
    return found == std::end(premium) ? nullptr : found;
}

// ---- what every one of them counts for

void AddEventPoints(int EggPointsEvent::* points, int quantity) {
    // Without a running event the points are simply dropped.
    if (const auto& event = DataManager::Instance().eggPointsEvent; event && event->IsOn())
        event->totalPoint += (*event).*points * quantity;
}
void AddTickets(int tickets) { Shop().superBonusData->ticket += tickets; }

void CountContents(const std::vector<WSRewardData>& rewards) {
    // Counts what came out, not how many eggs were opened. A kind that did not turn up is not
    // reported.
    const auto count = [&](WSRewardData::RewardType kind) {
        return static_cast<int>(std::ranges::count(rewards, kind, &WSRewardData::Kind));
    };
    auto& reports = ProgressReports::Current();
    if (const int pets = count(WSRewardData::RewardType::pet))
        reports.onMissionValue(MissionValueType::BuyPet, pets);
    if (const int trunks = count(WSRewardData::RewardType::equipment))
        reports.onMissionValue(MissionValueType::BuyEquipment, trunks);
}

// Paid, opened and counted in one. What the purchase changes besides is done by `pay`, before the save.
Bought Sell(ItemID egg, int quantity, const std::function<bool()>& pay) {
    // A refused payment comes back as TakenBefore, which is why that answer is told as too little
    // money.
    Received given = ReceiveReward({{egg, quantity}}, pay, Source::Shop);
    if (given.answer == Received::Answer::TakenBefore) return {Status::NotEnoughMoney};
    if (given.answer == Received::Answer::Empty) return {Status::NotThere};
    // Before the move below, which empties the rewards.
    CountContents(given);
    return {Status::Successful, std::move(given)};
}

void TellAndCount(const Premium& sold, int quantity, int price, const std::string& productBefore) {
    LogEvent(sold.bought, {{"price", price}});
    if (!productBefore.empty())
        LogEvent(sold.boughtAfterPurchase, {{"iap_id", productBefore}, {"player_lv", Player().level}});
    ProgressReports::Current().onMissionValue(MissionValueType::BuyInGachaShop, quantity);
}

Bought SellFromShelf(ItemID egg, int quantity, const PriceInfo& price, const std::function<void()>& also) {
    // Copied before the sale, as the log needs it after the payment.
    const PlayerData& player = Player();
    // Paying with diamonds forgets it.
    const std::string product = player.justBoughtIAPPackage ? player.idIAPPackageBoughtRecent : "";
    const Premium* const special = FindPremium(egg);
    Bought bought = Sell(egg, quantity, [&] {
        // Cash comes first: if it is refused, no tickets, no points and none of the caller's own
        // changes follow.
        if (!ConsumeCash(price)) return false;
        if (special) {
            AddTickets(ShopSuperBonusInfo::Instance().ticketEarnedPerEgg.*special->tickets * quantity);
            AddEventPoints(special->points, quantity);
        }
        also();
        return true;
    });
    if (bought.status == Status::Successful && special)
        TellAndCount(*special, quantity, price.price, product);
    return bought;
}

}  // namespace

// ---- from the shelf

PriceInfo UsualPriceOf(ItemID egg, int quantity) {
    for (const EggInShopInfo& row : ShopInfo::Instance().EggInfos())
        if (row.itemId == egg) return Times(row.priceInfo, quantity);
    // The currency none marks an egg that is not in the shop's list.
    return {.currency = PriceInfo::Currency::none};
}

// One is rounded, then multiplied.
PriceInfo PriceOf(ItemID egg, int quantity) {
    // The discount goes on a single egg. If that comes to 84, ten cost 9 times 84, which is 756,
    // with no second rounding.
    PriceInfo price = UsualPriceOf(egg, 1);
    // Whatever is not one of the two pet eggs gets the equipment discount.
    const bool isPet = egg == ItemID::petEgg1 || egg == ItemID::petEgg2;
    price.price = ByEvent(
        price.price, DataManager::Instance().lowerPricesEvent,
        isPet ? &LowerPricesEvent::percentDecreasePetEgg : &LowerPricesEvent::percentDecreaseEquipmentEgg);
    return Times(price, quantity);
}

Bought Buy(ItemID egg, int quantity) {
    // Only single eggs and tens are sold, which are the quantities Times has a price rule for.
    if (!IsOnShelf(egg) || (quantity != 1 && quantity != 10)) return {Status::NotThere};
    return SellFromShelf(egg, quantity, PriceOf(egg, quantity), [] {});
}

std::optional<DateTime> NextForVideo(ItemID egg) {
    const Premium* const special = FindPremium(egg);
    // Nothing for an egg that is never given for a video, which is different from one that is not
    // due yet.
    return special ? std::optional(Shop().*special->next) : std::nullopt;
}

bool IsForVideo(ItemID egg) {
    const auto next = NextForVideo(egg);
    return next && *next <= DateTimeHelper::GetTimeNow();
}

Bought TakeForVideo(ItemID egg) {
    // The two refusals are kept apart: NotThere will not change by waiting, TooSoon will.
    if (!IsOnShelf(egg) || !NextForVideo(egg)) return {Status::NotThere};
    if (!IsForVideo(egg)) return {Status::TooSoon};
    // Cannot be null, since NextForVideo has already found the same row.
    const Premium& special = *FindPremium(egg);
    return SellFromShelf(egg, 1, {.price = 1, .currency = PriceInfo::Currency::ads}, [&special] {
        // Set within the payment, so a video that was not accepted does not start the countdown
        // again.
        Shop().*special.next = DateTimeHelper::GetTimeNow() +
                               TimeSpan::Seconds(RemoteConfig::Get<ShopConfig>().*special.countdown);
    });
}

// ---- given away

ItemID Offered(Gift gift) { return gift == Gift::Egg ? Shop().freeDroneId : Shop().freeEquipmentId; }
DateTime NextFree(Gift gift) {
    return gift == Gift::Egg ? Shop().nextFreeDroneChest : Shop().nextFreeEquipmentChest;
}
// Free only after the time has passed, whereas IsForVideo also accepts the exact moment.
bool IsFree(Gift gift) { return NextFree(gift) < DateTimeHelper::GetTimeNow(); }

PriceInfo PriceOf(Gift gift) {
    const ShopInfo& info = ShopInfo::Instance();
    return gift == Gift::Egg ? info.priceInfoCommonChestDrone : info.priceInfoCommonChestEquipment;
}

static Bought Give(Gift gift, const PriceInfo& price) {
    static constexpr struct {
        ItemID egg;
        const char* told;
        int EggPointsEvent::* points;
    } kinds[] = {
        {ItemID::petEgg1, "buy_egg_common_free", &EggPointsEvent::pointBonusWhenBuyNormalPetEgg},
        {ItemID::petEgg2, "buy_egg_premium_free", &EggPointsEvent::pointBonusWhenBuyRarePetEgg},
        {ItemID::equipmentEgg1, "buy_chest_common", &EggPointsEvent::pointBonusWhenBuyNormalEquipmentEgg},
        {ItemID::equipmentEgg2, "buy_chest_premium", &EggPointsEvent::pointBonusWhenBuyRareEquipmentEgg},
    };
    // Remembered before the sale, because ResetFreeEgg puts another egg in its place during the
    // payment.
    const ItemID egg = Offered(gift);
    // An egg missing from the table is still given, with tickets but without event points or a log
    // entry.
    const auto kind = std::ranges::find_if(kinds, [egg](const auto& one) { return one.egg == egg; });
    Bought bought = Sell(egg, 1, [&] {
        if (!ConsumeCash(price)) return false;
        AddTickets(ShopSuperBonusInfo::Instance().ticketEarnedPerEgg.videoEgg);
        if (kind != std::end(kinds)) AddEventPoints(kind->points, 1);
        // Runs for a bought gift as well, so paying for one also restarts the free countdown and
        // changes the egg on offer.
        Shop().ResetFreeEgg(egg);
        return true;
    });
    if (bought.status != Status::Successful) return bought;
    if (kind != std::end(kinds)) LogEvent(kind->told);
    ProgressReports::Current().onMissionValue(MissionValueType::OpenFreeGacha, 1);
    return bought;
}

// Only the free way asks for the time; Buy skips the wait for the common price.
Bought Take(Gift gift) {
    return IsFree(gift) ? Give(gift, {.currency = PriceInfo::Currency::ads}) : Bought{Status::TooSoon};
}
Bought Buy(Gift gift) { return Give(gift, PriceOf(gift)); }

int CountForVideo() {
    const auto forVideo = [](const Premium& one) { return IsOnShelf(one.egg) && IsForVideo(one.egg); };
    // Each gift that is free adds 1, and so does each premium egg that is due and on the shelf, so
    // the result lies between 0 and 4.
    return IsFree(Gift::Egg) + IsFree(Gift::Trunk) +
           static_cast<int>(std::ranges::count_if(premium, forVideo));
}

}  // namespace game::EggShop
