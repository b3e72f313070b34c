// Eggs, trunks and banners of the shop: what is paid for arrives, who is refused has lost nothing, and what
// players can read about their chances is true.

#include <cmath>
#include <map>
#include <set>

#include "game/catalogue/Terms.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/shop/ShopInfo.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/rewards/Chances.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/eggs/PetBanners.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/services/RotatingBanners.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using enum EggShop::Status;

// Works on the shop of a fresh profile. Time is moved by the simulated clock, so waiting times can
// be tried to the second.
class EggShopTest : public ProfileTest {
  protected:
    ShopData& Shop() { return *Save().shopData; }
    int Tickets() { return Shop().superBonusData->ticket; }
    // Pets and equipment are counted together, so one number shows the arrival of an egg's content
    // as well as a trunk's.
    size_t Owned() { return Save().petData->listPetDetail.size() + Save().inventoryData->equipments.size(); }
    // Gives the entry in the save itself, so points that a draw writes can be read through it. It
    // began yesterday and runs for seven days. The four rates add up to 100, and ten draws cost
    // 900 instead of 1000.
    BannerData& AddBanner() {
        return Save().gachaData->listAllBanner.emplace_back(
            BannerData{.logInInternetTime = Clock::Utc(),
                       .bannerId = "foal",
                       .listDronesBanner = {{.droneId = PetType{86}, .customWeight = 10, .rarity = 5}},
                       .listDronesBannerWillShow = {{.droneId = PetType{86}, .rarity = 5}},
                       .startTime = Clock::Utc() - TimeSpan::Days(1),
                       .expiredDays = 7,
                       .maxPityPoint = 30,
                       .price = 100,
                       .priceX10 = 900,
                       .rateRarity2 = 60,
                       .rateRarity3 = 30,
                       .rateRarity4 = 8,
                       .rateRarity5 = 2});
    }
};

TEST_F(EggShopTest, EveryEggCostsWhatItSaysAndNothingWhenOneDiamondIsMissing) {
    for (const EggInShopInfo& row : ShopInfo::Instance().eggInfos)
        for (const int quantity : {1, 10}) {
            const std::string egg = NameOf(row.itemId);
            const int price = EggShop::PriceOf(row.itemId, quantity).price;
            // One diamond short is the closest case that must be refused.
            Player().diamond = price - 1;
            // The whole save is compared as text, so a refusal that moved a counter or a date
            // would be noticed, not just one that took diamonds.
            const std::string before = Save().GenerateDataJsonString();
            EXPECT_EQ(EggShop::Buy(row.itemId, quantity).status, NotEnoughMoney) << egg;
            // Compared inside EXPECT_TRUE, so a failure names the egg and doesn't print two whole
            // saves.
            EXPECT_TRUE(Save().GenerateDataJsonString() == before) << egg;
            Player().diamond = price;
            const auto bought = EggShop::Buy(row.itemId, quantity);
            EXPECT_EQ(bought.status, Successful) << egg;
            EXPECT_EQ(std::ssize(bought.rewards), quantity) << egg;
            EXPECT_EQ(Player().diamond, 0) << egg;
            // The exact price was spent and nothing remains, so a second purchase must fail for
            // lack of money.
            EXPECT_EQ(EggShop::Buy(row.itemId, quantity).status, NotEnoughMoney) << egg;
        }
    // With this many diamonds the two refusals below can't come from the price: the first egg
    // isn't sold for diamonds, and there is no offer of three.
    Player().diamond = 10'000;
    EXPECT_EQ(EggShop::Buy(ItemID::petEgg1, 1).status, NotThere);
    EXPECT_EQ(EggShop::Buy(ItemID::petEgg2, 3).status, NotThere);
}

TEST_F(EggShopTest, OneIsCheaperWhileAnEventSaysSoAndTenCostNineOfThose) {
    const auto event = std::make_shared<LowerPricesEvent>();
    event->timeToInActive = Clock::Local() + TimeSpan::Days(1);
    Save().lowerPricesEvent = event;
    // Asked for separately, because PriceOf already includes the event.
    const int usual = EggShop::UsualPriceOf(ItemID::petEgg2, 1).price;
    const struct {
        float percent;
        int price;
    } cases[] = {{0, usual}, {10, usual * 9 / 10}, {100, 0}, {250, 0}};
    for (const auto& [percent, price] : cases) {
        event->percentDecreasePetEgg = percent;
        EXPECT_EQ(EggShop::PriceOf(ItemID::petEgg2, 1).price, price) << percent;
        // Ten are computed from the lowered price of one, so the event reaches both.
        EXPECT_EQ(EggShop::PriceOf(ItemID::petEgg2, 10).price, price * 9) << percent;
    }
}

TEST_F(EggShopTest, AVideoPaysForOneOfTheBestWhenItsTimeHasCome) {
    // Without diamonds, only the video can have paid for what arrives.
    Player().diamond = 0;
    Shop().nextFreePremiumDroneChest = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(1);
    EXPECT_EQ(EggShop::TakeForVideo(ItemID::petEgg2).status, TooSoon);
    Clock::Pass(1);
    // The egg and the trunk have separate times. This one is kept to show that a video for the egg
    // doesn't move it.
    const DateTime trunk = Shop().nextFreePremiumEquipmentChest;
    const int tickets = Tickets();
    EXPECT_EQ(EggShop::TakeForVideo(ItemID::petEgg2).status, Successful);
    EXPECT_EQ(Tickets(), tickets + 5);
    // Taking it has started the waiting time again.
    EXPECT_EQ(EggShop::TakeForVideo(ItemID::petEgg2).status, TooSoon);
    EXPECT_EQ(Shop().nextFreePremiumEquipmentChest, trunk);
    EXPECT_EQ(EggShop::TakeForVideo(ItemID::petEgg3).status, NotThere) << "it has no time of its own";
}

TEST_F(EggShopTest, AGiftStartsItsTimeAgainAlsoForWhoBuysIt) {
    using enum EggShop::Gift;
    const DateTime now = DateTimeHelper::GetTimeNow();
    Shop().nextFreeDroneChest = Shop().nextFreeEquipmentChest = now;
    // The time equals the present moment here, and that isn't late enough yet; a second later the
    // gift is free.
    EXPECT_EQ(EggShop::Take(Egg).status, TooSoon) << "not before the moment is over";
    Clock::Pass(1);
    const size_t owned = Owned();
    EXPECT_EQ(EggShop::Take(Egg).status, Successful);
    EXPECT_EQ(EggShop::Take(Egg).status, TooSoon);
    EXPECT_TRUE(EggShop::IsFree(Trunk));
    // Just enough for one trunk. The purchase ends its free offer as taking the gift would, and
    // the next purchase fails for lack of money instead of falling back on the gift.
    Player().diamond = EggShop::PriceOf(Trunk).price;
    EXPECT_EQ(EggShop::Buy(Trunk).status, Successful);
    EXPECT_FALSE(EggShop::IsFree(Trunk));
    EXPECT_EQ(EggShop::Buy(Trunk).status, NotEnoughMoney);
    // One egg taken and one trunk bought; the refused attempts added nothing.
    EXPECT_EQ(Owned(), owned + 2);
    EXPECT_EQ(Tickets(), 2);
}

// ---- chances

// So many of each come out, give or take five deviations.
template <class Draw>
void ExpectAsWritten(const std::vector<ChancesOfStars>& written, int draws, Draw draw) {
    // Keyed by kind and stars, as the same pet or item can be written with different chances for
    // different stars.
    std::map<std::pair<int, int>, int> counted;
    for (int i = 0; i < draws; ++i) ++counted[draw()];
    double all = 0;
    for (const ChancesOfStars& group : written)
        for (const ChanceOf& thing : group.things) {
            all += thing.share;
            const int kind =
                thing.pet != PetType::None ? static_cast<int>(thing.pet) : static_cast<int>(thing.item);
            const double expected = thing.share * draws;
            // For a share of 0.02 in 100,000 draws, 2000 are expected and about 227 more or less
            // are accepted. The 3 on top gives room to very rare things, whose deviation is tiny.
            EXPECT_NEAR(counted[std::pair(kind, group.stars)], expected, 5 * std::sqrt(expected) + 3)
                << thing.Name();
            // What was checked is removed, so anything left over was drawn without being written.
            // This needs each thing to be listed once per number of stars.
            counted.erase({kind, group.stars});
        }
    // The written shares have to make a whole; the small tolerance is for rounding.
    EXPECT_NEAR(all, 1, 1e-4);
    EXPECT_TRUE(counted.empty()) << "something came that isn't written";
}

// Gives a draw the same key that the written chances are counted under, so both sides must agree
// on how stars are numbered.
std::pair<int, int> KindOf(const WSRewardData& drawn) {
    if (drawn.pet) return {static_cast<int>(drawn.pet->petType), drawn.pet->levelEvolution};
    // Rarities of equipment begin at 0 and stars at 1, so one is added.
    if (drawn.equipment)
        return {static_cast<int>(drawn.equipment->infoId), static_cast<int>(drawn.equipment->rarity) + 1};
    // Items have no stars and are written under 0.
    return {static_cast<int>(drawn.item->infoId), 0};
}

TEST_F(EggShopTest, AHundredThousandOfEachEggAreAsWritten) {
    for (const ItemID egg : {ItemID::petEgg1, ItemID::petEgg2, ItemID::petEgg3, ItemID::equipmentEgg1,
                             ItemID::equipmentEgg2, ItemID::equipmentEgg3}) {
        SCOPED_TRACE(NameOf(egg));
        // Each draw opens a single egg through the same function that serves the shop, and at(0)
        // throws if nothing comes out.
        ExpectAsWritten(ChancesIn(egg), 100'000,
                        [egg] { return KindOf(OpenReward({egg, 1}, Source::Shop).at(0)); });
    }
}

TEST_F(EggShopTest, AHundredThousandDrawsOfABannerAreAsWrittenAndNobodyWaitsForLongerThanPromised) {
    const BannerData& banner = AddBanner();
    // Taken while nobody has drawn in vain yet. These draws go to the chances directly, so the
    // counter of the banner has no part in them.
    const PetGacha chances = PetBanners::ChancesOf(banner);
    ExpectAsWritten(ChancesIn(chances), 100'000, [&] {
        const auto pet = *chances.Draw();
        return std::pair(static_cast<int>(pet.petType), pet.levelEvolution);
    });
    int inVain = 0, longest = 0;
    // 300 times ten draws. The 900 diamonds are given anew for each ten and must be used up
    // exactly.
    for (int i = 0; i < 300; ++i) {
        Player().diamond = 900;
        // Asked before the draw, as the draw itself changes how many are left to wait.
        const int promised = PetBanners::CertainWithin(banner);
        const auto drawn = PetBanners::Draw("foal", 10);
        ASSERT_EQ(drawn.pets.size(), 10u);
        EXPECT_EQ(Player().diamond, 0);
        for (const WSRewardData& pet : drawn.pets) {
            // Counts draws without five stars in a row, across the borders of the tens, as the
            // banner must do in currentPityPoint.
            inVain = pet.pet->levelEvolution == 5 ? 0 : inVain + 1;
            longest = std::max(longest, inVain);
        }
        EXPECT_EQ(banner.currentPityPoint, inVain);
        EXPECT_LE(promised, 30);
        // Keeps 3000 pets from piling up in the save.
        Save().petData->listPetDetail.clear();
    }
    // With a chance of 2 in 100, more than half of all waits get to 29 without luck, so among 3000
    // draws the longest must come right up to the promise, and not beyond it.
    EXPECT_EQ(longest, 29) << "the thirtieth has five stars";
}

TEST_F(EggShopTest, WhoDrawsFromABannerThatIsOverOrTooDearHasLostNothing) {
    using enum PetBanners::Status;
    Player().diamond = 5000;
    // No banner at all and an unknown name are answered differently, as the next check shows.
    EXPECT_EQ(PetBanners::Draw("foal", 1).status, NoneOn);
    AddBanner();
    EXPECT_EQ(PetBanners::Draw("other", 1).status, Over);
    // Without any chance for five stars the promise of one within thirty draws can't be kept, so
    // the banner refuses to sell.
    Save().gachaData->listAllBanner[0].rateRarity5 = 0;
    EXPECT_EQ(PetBanners::Draw("foal", 1).status, NotThere) << "nobody could keep the promise";
    Save().gachaData->listAllBanner[0].rateRarity5 = 2;
    // Still the full amount after three refusals with different reasons.
    EXPECT_EQ(Player().diamond, 5000);
    Player().diamond = 899;
    EXPECT_EQ(PetBanners::Draw("foal", 10).status, NotEnoughMoney);
    EXPECT_EQ(Player().diamond, 899);
    // A refused draw doesn't count as one in vain either.
    EXPECT_EQ(Save().gachaData->listAllBanner[0].currentPityPoint, 0);
    EXPECT_EQ(PetBanners::Draw("foal", 1).status, Successful);
    EXPECT_EQ(Player().diamond, 799);
}

TEST_F(EggShopTest, EachWeekHasItsBannerAndWhoDrewInVainFindsThatCountedWhenItComesBack) {
    std::set<std::string> seen;
    std::string first;
    for (int week = 0; week < 4; ++week) {
        GachaData::GachaDataInit(BannerOfTheWeek());
        // The new banner is looked at only after a frame has passed.
        world.Frame(false);
        const auto on = Save().gachaData->GetListActivatingBanner();
        ASSERT_EQ(on.size(), 1u) << week;
        // Only the banner of the first week gets points. The others must show 0, and the 7 must be
        // there again when the first one returns.
        if (week == 0) on[0]->currentPityPoint = 7, first = on[0]->bannerId;
        EXPECT_EQ(on[0]->currentPityPoint, on[0]->bannerId == first ? 7 : 0) << week;
        seen.insert(on[0]->bannerId);
        Clock::Pass(7 * 24 * 3600);
    }
    // Four weeks with three names, so one banner has come back.
    EXPECT_EQ(seen.size(), 3u);
}

TEST_F(EggShopTest, NoHourOfAWeekLacksItsBannerWhereverThePlayerLives) {
    // The server answers with the simulated time, so its date follows each jump of the clock.
    DateTimeHelper::Instance().send = [](const HttpRequest&) {
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .date = Clock::Utc()};
    };
    for (const int zone : {-10, 0, 9})
        for (int hour = 0; hour < 8 * 24; hour += 4) {
            Clock::Set(DateTime(2026, 6, 15) + TimeSpan::Hours(hour), TimeSpan::Hours(zone));
            GachaData::GachaDataInit(BannerOfTheWeek());
            world.Frame(false);
            EXPECT_EQ(Save().gachaData->GetListActivatingBanner().size(), 1u) << zone << " " << hour;
        }
}

TEST_F(EggShopTest, AGiftThatWasTakenIsLeftAloneByWhatRepairsDates) {
    using enum EggShop::Gift;
    // 600 seconds are ten minutes and 90000 are 25 hours, longer than a day, so the repair of
    // dates mustn't take a time more than a day ahead for a broken one.
    RemoteConfig::Current().Set("freeEggDroneCountdownTime", "600");
    RemoteConfig::Current().Set("freeEggEquipmentCountdownTime", "90000");
    // A second in the past, so both gifts can be taken right away.
    Shop().nextFreeDroneChest = Shop().nextFreeEquipmentChest =
        DateTimeHelper::GetTimeNow() - TimeSpan::Seconds(1);
    for (const auto& [gift, seconds] : {std::pair(Egg, 600), {Trunk, 90000}}) {
        EXPECT_EQ(EggShop::Take(gift).status, Successful);
        // Runs after the gift was taken; the full waiting time must still be there afterwards.
        Shop().ValidateData();
        EXPECT_EQ((EggShop::NextFree(gift) - DateTimeHelper::GetTimeNow()).TotalSeconds(), seconds);
    }
}

TEST_F(EggShopTest, ABannerThatIsToldInUtcGoesOnSale) {
    FirebaseBannerValue told{.bannerId = "dawn", .expiredDays = 7};
    // With T and Z or with a blank and no zone, both are read as midnight in UTC and not in the
    // player's own zone.
    for (const char* start : {"2026-06-15T00:00:00Z", "2026-06-15 00:00:00"}) {
        told.timeStart = start;
        EXPECT_EQ(told.ToBanner().startTime, DateTime(2026, 6, 15)) << start;
    }
}

// ---- prizes for tickets

TEST_F(EggShopTest, ThePickedCardHasThePrizeAndAllOthersStayOnTheBoard) {
    SuperBonusData& board = *Shop().superBonusData;
    board.ticket = 10'000;
    // Counts how often each kind of prize is on the board, whatever its place. Prizes may trade
    // places when a card is turned, but none may vanish or appear twice.
    const auto kinds = [&board] {
        std::multiset<ShopSuperBonusRewardType> all;
        for (const SuperBonusRewardData& prize : board.rewards) all.insert(prize.rewardType);
        return all;
    };
    const auto before = kinds();
    for (size_t card = 0; card < board.rewards.size(); ++card) {
        // The price is read before each card, because taking one may change what the next costs.
        const int tickets = board.ticket, price = board.TicketRequired();
        const SuperBonusRewardData* prize = board.Take(card);
        // The prize has to lie in the very place that was picked, not just be one of the board.
        ASSERT_EQ(prize, &board.rewards[card]);
        EXPECT_TRUE(prize->isReceived);
        EXPECT_EQ(board.ticket, tickets - price);
        EXPECT_EQ(kinds(), before);
        EXPECT_EQ(board.Take(card), nullptr) << "it lies there face up";
    }
    EXPECT_TRUE(board.DidReceiveAllReward());
}

}  // namespace
}  // namespace game
