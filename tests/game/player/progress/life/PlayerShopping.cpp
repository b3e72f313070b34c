// What a player takes and buys in the shop: what is free, what is worth its price, and for money.

#include <string>

#include "game/catalogue/offers/Products.h"
#include "game/catalogue/offers/SpecialOffers.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/shop/DailyShop.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/eggs/PetBanners.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheel.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/services/Product.h"
#include "game/ui/menu/buying/Resources.h"
#include "tests/game/player/progress/life/Count.h"

namespace game {

using namespace life;

// Uses up one video of the visit. Callers ask this last in their conditions, so that none is lost
// on something that is not to be had.
bool PlayerLife::WatchesVideo() {
    if (videosLeft < 1) return false;
    --videosLeft;
    Reports().onMissionValue(MissionValueType::WatchAd, 1);
    return true;
}

// The order here is the order of preference for videos: with four of them, wheel, egg, trunk and
// pet egg can use them all, and nothing is left for resources, offers or the daily shop.
void PlayerLife::TakeGifts() {
    const Count count{ledger["gifts of the shop"]};
    if (Features::IsOpen(Feature::LuckyWheel)) {
        if (Save().luckyWheelData->IsRefreshFree()) LuckyWheel::Refresh();
        // Spins only while free turns are left; a spin that fails ends the loop.
        while (Save().luckyWheelData->numberOfFreeRoll > 0 &&
               Succeeds(LuckyWheel::Spin(LuckyWheel::Turn::Diamonds)));
        if (VideoReward::luckyWheel.CanWatch() && WatchesVideo()) LuckyWheel::Spin(LuckyWheel::Turn::Video);
    }
    for (const auto gift : {EggShop::Gift::Egg, EggShop::Gift::Trunk})
        if (EggShop::IsFree(gift) && WatchesVideo()) EggShop::Take(gift);
    for (const ItemID egg : {ItemID::petEgg2, ItemID::equipmentEgg2})
        if (EggShop::IsForVideo(egg) && WatchesVideo()) EggShop::TakeForVideo(egg);
    // Whether there is enough is settled for all three before the first video. Diamonds are always
    // welcome.
    for (const auto& [resource, has] : {std::pair(ResourceType::Diamond, false),
                                        {ResourceType::Wing, Player().staminaInfo.stamina > 10},
                                        {ResourceType::Gold, Player().gold > 5000}})
        if (!has && VideoReward::For(resource).CanWatch() && WatchesVideo())
            Resources::GiveForVideo(resource);
    if (DailyShop::PriceOfRefresh() == DailyShop::RefreshPrice::Free) DailyShop::Refresh();
    // The week is checked before prizes are taken, and Take is asked until it gives null.
    if (SuperBonusData& bonus = *Save().shopData->superBonusData; true) {
        bonus.CheckAndRefreshRewardForNewWeek();
        while (const auto* prize = bonus.Take()) Take({*prize->rewardData});
    }
}

// What is free, and what makes ships and pets better.
void PlayerLife::BuyInDailyShop() {
    const auto& rows = Save().shopData->dailyShopV2->items;
    // Price and pack are read anew on each pass, because a purchase moves the row on to its next
    // pack. Any break goes on with the next row.
    for (size_t row = 0; row < rows.size(); ++row)
        while (rows[row].numberOfPacks > 0) {
            const PriceInfo price = DailyShop::PriceOf(row);
            const WSRewardData& pack = rows[row].listItems[rows[row].NextPack()];
            const bool isForDiamonds = price.currency == PriceInfo::Currency::diamond;
            const ItemID item = pack.item ? pack.item->infoId : ItemID::none;
            // Gold has other uses: the large packs are for who has plenty.
            const int kept = isForDiamonds ? 100 : GoldKeptForStar() + price.price;
            const bool hasEnough = (item == ItemID::gold && Player().gold > 20'000) ||
                                   (item == ItemID::stamina && Player().staminaInfo.stamina > 10);
            // Packs for gold are always wanted. Those for diamonds are not for who saves for pets,
            // nor when they hold gold or stamina of which there is plenty.
            const bool isWanted = !isForDiamonds || !(who.savesForPets || hasEnough);
            // Only prices paid from a balance are tested; free packs and videos pass. Gold must
            // cover the price twice plus what is kept for a star: at 3,000 with 10,000 kept, it
            // takes 16,000. Diamonds must leave 100 after the purchase.
            if (IsFromBalance(price.currency) &&
                (!isWanted || BalanceOf(price.currency) < price.price + kept))
                break;
            // The video is watched before the purchase and stays used if that fails.
            if (price.currency == PriceInfo::Currency::ads && !WatchesVideo()) break;
            if (!Succeeds(DailyShop::Buy(row))) break;
        }
}

void PlayerLife::SpendDiamonds() {
    const Count count{ledger["- shop"]};
    BuyInDailyShop();
    // Who has more gold than use for it asks for other rows.
    for (int more = 0; more < 3 && Player().gold > 100'000 && Player().diamond >= 50; ++more) {
        // At most three times in a visit, with both balances looked at again before each, since
        // the shopping changes them.
        DailyShop::Refresh();
        BuyInDailyShop();
    }
    // What is left brings pets, equipment and hearts in turns.
    const auto spares = [](const PriceInfo& price) { return Player().diamond >= price.price + 100; };
    // Settled once, before the draws, so these may go on below 500. If a draw cost 100, 510
    // diamonds would pay for four and stop at 110, as 100 must remain after each.
    const bool isRich = Player().diamond > 500;
    if (who.savesForPets || isRich || day % 3 == 0)
        for (const BannerData* banner : Save().gachaData->GetListActivatingBanner())
            while (spares(PetBanners::PriceOf(*banner, 1)) && Save().petData->TotalPetSlotsEmpty() > 0 &&
                   PetBanners::Draw(banner->bannerId, 1).status == PetBanners::Status::Successful);
    const ItemID chest = day % 2 ? ItemID::equipmentEgg2 : ItemID::shipShardChest1;
    // Here the limit for savers is looked at before every purchase, so theirs stop once 500 or
    // fewer are left.
    while ((!who.savesForPets || Player().diamond > 500) && spares(EggShop::PriceOf(chest, 1)) &&
           EggShop::Buy(chest, 1).status == EggShop::Status::Successful);
}

// Takes the name without the prefix that ProductId adds, which is why callers with a full id cut
// it off first. The product must exist, as the result of Find is used unchecked.
void PlayerLife::Pay(const char* product) {
    const std::string id = ProductId(product);
    const Parcel parcel = Product::Find(id)->Open(id);
    // Money is counted in VIP points, which Accounts turns into euros.
    paid += parcel.CountOf(ItemID::vipPoint);
    ReceiveParcel(parcel);
}

// Each has something for a video; who pays buys one of them now and then.
void PlayerLife::TakeOffers() {
    const Count count{ledger["offers"]};
    if (!Features::IsOpen(Feature::SpecialOffers)) return;
    MakeSpecialOffers();
    // Walks copies, since taking a pack may change the lists of the save; so each pack is checked
    // again to be still on offer.
    for (const auto& offer : std::vector(Save().specialOfferPackData->specialOffers))
        for (const WSSpecialOfferPackItem& pack : std::vector(offer->packs)) {
            if (!IsOnOffer(*offer, pack.packageId)) continue;
            const bool isGift = SpecialOfferPackInfos::Instance().GetItem(pack.packageId)->isAds;
            // Who pays much buys on days 5, 12 and 19, who pays little on days 5 and 33, and only
            // weekly packs with more than two rewards.
            const bool isWanted = day % (who.pays == Habits::Pays::Much ? 7 : 28) == 5 &&
                                  who.pays != Habits::Pays::Nothing &&
                                  offer->type == SpecialOfferPackType::WeeklyOffer && pack.rewards.size() > 2;
            // A gift needs a video. A purchase leaves the method at once, so there is at most one
            // in a visit and the offers after it are not looked at.
            if (isGift && WatchesVideo())
                ReceiveFreePack(*offer, pack.packageId);
            else if (!isGift && isWanted)
                return Pay(pack.packageId.substr(ProductId("").size()).c_str());
        }
}

void PlayerLife::BuyForMoney() {
    const Count count{ledger["money"]};
    if (who.pays == Habits::Pays::Nothing || day < 3) return;
    const bool paysMuch = who.pays == Habits::Pays::Much;
    // Bought again whenever the card is no longer held.
    if (!IsPurchasedCard(paysMuch ? "monthly.premium.card.super" : "monthly.premium.card"))
        Pay(paysMuch ? "premium.super" : "premium");
    SeasonPassData& season = Player().seasonPassData;
    // Who pays little takes the pass only in the first half of every sixty days: from day 3 to 29,
    // then from 60 to 89.
    if (!season.paid && (paysMuch || day % 60 < 30)) Pay("seasonpass");
    if (!paysMuch) return;
    if (!season.paidSuperPremium) Pay("seasonpass2");
    // Falls on days 3, 10, 17 and so on. If that day is one of rest, the purchase is not made up
    // for.
    if (day % 7 == 3) Pay("pack3"), Pay("weeklypack2");
    // A full bank is bought only while its event exists and has an entry for the present level.
    if (Player().IsPiggyBankFull())
        if (const auto* bank =
                Save().piggyBankEvent ? Save().piggyBankEvent->At(Player().piggyLevelIndex) : nullptr)
            Pay(bank->iapPackId.substr(ProductId("").size()).c_str());
}

}  // namespace game
