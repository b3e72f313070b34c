// The same thing in all places where it is sold: whoever buys in the wrong one must not be cheated.

#include <algorithm>
#include <map>
#include <set>

#include "game/catalogue/Terms.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/PremiumCardInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/catalogue/shop/ShopInfo.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/progress/rewards/RewardCollectInfo.h"
#include "game/player/progress/shop/DailyShop.h"
#include "game/player/progress/shop/DailyShopInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/services/Product.h"
#include "game/ui/menu/buying/Resources.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Compares prices in two ways: the same thing on different shelves, by diamonds for each piece,
// and different things, by what they are worth in diamonds.
class PricesTest : public ProfileTest {
  protected:
    // ---- for diamonds

    struct Pack {
        // Packs are compared when what is equal, letter for letter, so each place has to use the
        // same name for the same thing. Where they come from serves the messages.
        std::string what, where;
        double quantity, diamonds;
        // Lower is better for the buyer: 10 for 900 diamonds are 90 each.
        double Each() const { return diamonds / quantity; }
    };
    // Where one can buy as much as one likes, by the prices of today.
    std::vector<Pack> shelf;
    // Adds to the shelf without emptying it, so whoever collects again, on another day, must clear
    // it first.
    void CollectShelf() {
        const WSCashShopInfo& cash = WSCashShopInfo::Instance();
        for (const WSGoldPack& pack : cash.goldPacks)
            shelf.push_back({"gold", "gold shelf", double(Resources::GoldIn(pack)), double(pack.diamond)});
        for (const WSWingPack& pack : cash.wingPacks)
            shelf.push_back({"stamina", "stamina shelf", double(pack.wing), double(pack.diamond)});
        for (const EggInShopInfo& egg : ShopInfo::Instance().EggInfos())
            for (const int quantity : {1, 10})
                shelf.push_back({NameOf(egg.itemId), "egg shelf", double(quantity),
                                 double(EggShop::PriceOf(egg.itemId, quantity).price)});
        for (const auto& [egg, gift] :
             {std::pair("petEgg1", EggShop::Gift::Egg), {"equipmentEgg1", EggShop::Gift::Trunk}})
            shelf.push_back({egg, "gifts for videos", 1, double(EggShop::PriceOf(gift).price)});
        // Hearts lie there in chests, and nobody knows whose they are.
        const auto& hearts = RewardCollectInfo::Of(ItemID::shipShardChest1).mainRewardItem;
        // A chest counts by its average: with 2 to 6 hearts in it, it is compared as 4.
        const Range inChest = hearts.at(0).rewardItemRdValue;
        shelf.push_back({"hearts", "chests", (inChest.min + inChest.max) / 2.0,
                         double(EggShop::PriceOf(ItemID::shipShardChest1, 1).price)});
    }
    // Draws the daily shop over and over, as one draw shows a few rows only, and lists each pack
    // with its price in diamonds.
    std::vector<Pack> InDailyShop() {
        const WSGoldPack& gold = WSCashShopInfo::Instance().goldPacks.at(0);
        // Gold prices are turned into diamonds by the first gold pack: if 100 diamonds buy 2,000
        // gold, a thing for 1,000 gold costs 50.
        const double diamondsForGold = gold.diamond / double(Resources::GoldIn(gold));
        std::vector<Pack> packs;
        auto& rows = Save().shopData->dailyShopV2->items;
        for (int draw = 0; draw < 30; ++draw) {
            // The rows go into the save itself, because DailyShop reads them there by their
            // number.
            rows = DailyShopInfo::Instance().GenerateListDailyItemData();
            for (size_t row = 0; row < rows.size(); ++row)
                for (; rows[row].numberOfPacks > 0; --rows[row].numberOfPacks) {
                    const auto& [price, currency] =
                        std::pair(DailyShop::PriceOf(row).price, DailyShop::PriceOf(row).currency);
                    const auto item = DailyShop::PackOf(row).item;
                    // Passes over rows without an item and those whose currency comes after
                    // diamond, which can't be compared in diamonds.
                    if (!item || currency > PriceInfo::Currency::diamond) continue;
                    // The hearts of all ships share one name, or they would never meet those in
                    // the chests.
                    const bool isHeart = ItemTypeForId(item->infoId) == ItemType::MountSoulStone &&
                                         item->infoId != ItemID::GenericShipPart;  // which suits any ship
                    packs.push_back({isHeart ? "hearts" : NameOf(item->infoId), "daily shop",
                                     double(item->quantity),
                                     price * (currency == PriceInfo::Currency::gold ? diamondsForGold : 1)});
                }
        }
        return packs;
    }

    // Tells of each pack that costs more for a piece than another on the shelf which is no larger.
    // If 1 costs 80, 10 for 900 are too dear; but 1 for 80 is fine where 10 cost 700, as a larger
    // pack may be the better bargain. The daily shop is judged by the shelf and never the other
    // way round, since its bargains come and go. A thousandth is allowed for rounding.
    void ExpectNothingDearerThanNextDoor(const std::string& when) {
        shelf.clear();
        CollectShelf();
        std::vector<Pack> all = InDailyShop();
        all.insert(all.end(), shelf.begin(), shelf.end());
        // One message for each thing and place is enough, though thirty draws may find it many
        // times. The insertion stands last in the condition, so it happens for real failures only.
        std::set<std::string> told;
        for (const Pack& pack : all)
            for (const Pack& other : shelf)
                if (other.what == pack.what && other.quantity <= pack.quantity &&
                    pack.Each() > other.Each() * 1.001 && told.insert(pack.what + pack.where).second)
                    ADD_FAILURE() << pack.quantity << " " << pack.what << " for " << pack.diamonds << ": "
                                  << pack.where << " instead of " << other.where << ", " << when;
    }

    // ---- for anything

    // What something is worth, in diamonds, as the season reckons; what the season doesn't know is told here.
    static double WorthOf(ItemID item) {
        // The season's table goes first, and the rules by kind below fill its gaps. What neither
        // knows is worth 0, which makes an offer look poorer, not better.
        for (const PairValue& row : SeasonPassRewardList::Instance().dataValues)
            if (row.id == item) return row.value;
        if (item == ItemID::GenericShipPart || ItemTypeForId(item) == ItemType::MountSoulStone) return 5;
        if (ItemTypeForId(item) == ItemType::PetShard) return 2;
        if (IsItemWithin(item, ItemID::petEgg1, ItemID{1999})) return 100;
        return 0;
    }
    static double WorthOf(const std::vector<WSRewardData>& rewards) {
        double worth = 0;
        for (const WSRewardData& reward : rewards)
            if (reward.item) worth += WorthOf(reward.item->infoId) * reward.item->quantity;
        return worth;
    }
};

TEST_F(PricesTest, NothingIsDearerThanNextDoor) {
    for (const int map : {0, 50, 100}) {
        Save().storyModeData->SetCurrentMap(map);
        ExpectNothingDearerThanNextDoor("map " + std::to_string(map));
    }
}

TEST_F(PricesTest, NorWhileEventsChangeThem) {
    int changed = 0;
    // Goes through 91 days, one at a time, and begins the events of each. Days on which neither
    // event changes a price are passed over, as the test above covers them.
    for (int day = 0; day < 13 * 7; ++day, Clock::Pass(24 * 60 * 60)) {
        LiveEvents::InitEventData(LiveEvents::Told());
        if (!Save().lowerPricesEvent && !Save().moreGoldEvent) continue;
        ExpectNothingDearerThanNextDoor("day " + std::to_string(day));
        ++changed;
    }
    // Without this, the test would pass even if no such event ever came.
    EXPECT_GT(changed, 10);
}

TEST_F(PricesTest, ChanceIsWorthItsPrice) {
    // A turn of the wheel, whatever wheel that is.
    const LuckyWheelInfo& info = LuckyWheelInfo::Instance();
    // The average worth of a turn over 300 layouts, each place counting by its weight: places
    // worth 10 and 50 with weights 3 and 1 make (30 + 50) / 4 = 20.
    LuckyWheelData& wheel = *Save().luckyWheelData;
    double worth = 0, weight = 0;
    for (int layout = 0; layout < 300; ++layout) {
        wheel.LayOut();
        for (size_t place = 0; place < wheel.rewards.size(); ++place) {
            // The weight belongs to the slot and not to the reward, so it is found through the
            // index that stands at the same place in the second list.
            const float share = info.listSlot[static_cast<size_t>(wheel.listSlotIndex[place])].weight;
            worth += share * WorthOf(wheel.rewards[place].infoId) * wheel.rewards[place].quantity;
            weight += share;
        }
    }
    // A turn has to bring more than it costs on average, but less than twice as much, or nobody
    // would buy at the shelf.
    EXPECT_GT(worth / weight, info.spinCost);
    EXPECT_LT(worth / weight, info.spinCost * 2);

    // A stage of the ship's dungeons, for who doesn't fly it.
    for (const auto& dungeon : DOShipDungeonV2Info::Instance().listDungeonTypeInfo)
        for (const DOShipDungeonV2StageDetail& stage : dungeon.ListStageDetail()) {
            // Within a pool each item is equally likely, so a pool with items worth 5 and 2 counts
            // 3.5. The sum is then taken as often as the last star count gives rewards.
            double each = 0;
            for (const ShipDungeonReward& reward : stage.listReward)
                for (const ItemID item : reward.rewardPool)
                    each += WorthOf(item) / static_cast<double>(reward.rewardPool.size());
            EXPECT_GE(each * stage.rewardQuantityByStar.back(), stage.diamondCostToSkip) << stage.number;
        }
}

// Five VIP points come with each euro, so they tell what something costs.
TEST_F(PricesTest, NoOfferForMoneyIsWorseThanPlainDiamonds) {
    const auto euros = [](int vipPoints) { return vipPoints / 5.0; };
    std::map<double, double> plain;  // diamonds for a euro, by the price of the pack
    for (const WSDiamondPack& pack : WSCashShopInfo::Instance().diamondPacks) {
        const auto points = std::ranges::find(pack.rewards, ItemID::vipPoint,
                                              [](const WSRewardData& reward) { return reward.item->infoId; });
        const double price = euros(points->item->quantity), each = pack.Diamonds() / price;
        // The packs must be listed from the cheapest to the dearest, since each is compared with
        // the highest price so far and has to give more diamonds for a euro.
        if (!plain.empty()) EXPECT_GT(each, plain.rbegin()->second) << pack.packageId << " is larger";
        plain[price] = each;
    }
    int compared = 0;
    const auto compare = [&](const std::string& name, double worth, int vipPoints) {
        const double price = euros(vipPoints);
        // Finds the dearest plain pack that costs no more than the offer, or the cheapest if all
        // cost more. With packs for 1, 5 and 10 euros, an offer for 7 is measured by the one for
        // 5, and one for 0.50 by the one for 1.
        const auto next = plain.upper_bound(price);
        const double usual = (next == plain.begin() ? next : std::prev(next))->second;
        EXPECT_GE(worth / price, usual) << name;
        EXPECT_LE(worth / price, usual * 4.5) << name << ": nobody would buy anything else";
        ++compared;
    };
    for (const std::string& id : Product::All()) {
        const std::string name = id.substr(ProductId("").size());
        const auto is = [&](std::string_view family) { return name.starts_with(family); };
        if (!is("weeklypack") && !is("loginpack") && !is("playgameoffer") && !is("weeklyoffer") &&
            !is("dailyoffer") && !is("chapterpack"))
            continue;
        // Opening a product gives its parcel and may also leave daily jobs in the save, which are
        // part of what was sold.
        const Parcel parcel = Product::Find(id)->Open(id);
        double worth = WorthOf(parcel.rewards) + WorthOf(parcel.letters);
        // Takes the jobs out of the save, so that the next product isn't credited with them. A job
        // that brings 20 of something for 7 days adds 140 times its worth.
        for (const CronJobData& job : std::exchange(DataManager::Instance().listCronJobs, {}))
            for (const WSItemNum& each : job.listRewards)  // on each day to come
                worth += (job.expiredDate - job.nextTask).DaysPart() * each.quantity * WorthOf(each.itemId);
        compare(name, worth, parcel.CountOf(ItemID::vipPoint));
    }
    for (const PremiumCardInfo& card : Table<DOPremiumCardInfo>("offers/premiumCards").cardInfos) {
        double worth = 0;
        int points = 0;
        for (const WSItemNum& reward : card.rewards) {
            if (reward.itemId == ItemID::vipPoint) points = reward.quantity;
            // A card's daily diamonds come for 30 days, so 50 of them count as 1,500.
            worth += reward.quantity * (reward.itemId == ItemID::DailyDiamond ? 30 : WorthOf(reward.itemId));
        }
        compare(card.cardId, worth, points);
    }
    // Guards against names that no longer match the families above, which would leave hardly
    // anything to compare.
    EXPECT_GT(compared, 30);
}

}  // namespace
}  // namespace game
