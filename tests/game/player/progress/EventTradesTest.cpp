// What live events give for points, for letters and for diamonds.

#include "game/player/progress/events/EventTrades.h"

#include <cmath>

#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/shop/wheel/LuckyWheel.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using EventTrades::Status;

// Trades with live events are run against the test profile: points and letters for rewards,
// diamonds for eggs, and turns of the wheel. Begin makes an event that lasts one more day, the
// test sets by hand what the event holds, and EventTrades takes the price and hands out the
// rewards. Refuses compares the save's JSON from before and after a refusal. An event that lives
// only in the test isn't part of that JSON, so its own numbers have to be checked as well.
class EventTradesTest : public ProfileTest {
  protected:
    template <class Event>
    static Event Begin(IEventData::Type type) {
        Event event;
        event.myType = type;
        event.timeToInActive = Clock::Local() + TimeSpan::Days(1);
        return event;
    }
    // Whoever is refused has lost nothing.
    template <class Ask>
    void Refuses(Status why, Ask ask) {
        // The text has to be taken before ask runs, which happens inside the first EXPECT.
        const std::string before = Save().GenerateDataJsonString();
        EXPECT_EQ(static_cast<int>(ask().status), static_cast<int>(why));
        // EXPECT_TRUE on the comparison keeps a failure from printing two whole saves.
        EXPECT_TRUE(Save().GenerateDataJsonString() == before);
    }
};

TEST_F(EventTradesTest, PointsBuyRewardsAndEggsComeByLetter) {
    auto points = Begin<EggPointsEvent>(IEventData::Type::MetaEvent_04);
    // One trade costs 100 of the 250 points and leaves 150. It also raises the count from 2 to 3,
    // which is the maximum.
    points.totalPoint = 250;
    points.pointNeedToClaimReward = 100;
    points.exchangedRewardCount = 2;
    points.maxExchangeReward = 3;
    // The two rewards go different ways: the diamonds are added to the player at once, the egg
    // arrives as a mail.
    points.rewards = {{ItemID::petEgg1, 1}, {ItemID::diamond, 7}};
    const int diamonds = Player().diamond;
    const auto traded = EventTrades::Exchange(points);
    EXPECT_EQ(traded.status, Status::Successful);
    EXPECT_EQ(traded.rewards.size(), 2u) << "both are shown";
    EXPECT_EQ(points.totalPoint, 150);
    EXPECT_EQ(points.exchangedRewardCount, 3);
    EXPECT_EQ(Player().diamond, diamonds + 7);
    ASSERT_EQ(Save().mailBoxData->listMails.size(), 1u);
    const MailDetail& mail = *Save().mailBoxData->listMails[0];
    EXPECT_EQ(mail.name, "Event Reward");
    EXPECT_EQ(mail.reward->item->infoId, ItemID::petEgg1);

    const auto exchange = [&] { return EventTrades::Exchange(points); };
    // 150 points would still pay for a trade, so this refusal comes from the count of 3 out of 3.
    Refuses(Status::NoneLeft, exchange);
    points.exchangedRewardCount = 0;
    // One point below the price, with the count set back so that it can't be the reason.
    points.totalPoint = 99;
    Refuses(Status::NotEnough, exchange);
    points.totalPoint = 100;
    // 86400 seconds take the clock to the end that Begin set one day ahead. The 100 points would
    // be enough by now, so the time alone refuses.
    Clock::Pass(24 * 60 * 60);
    Refuses(Status::Over, exchange);
    // The event isn't in the save, so Refuses wouldn't notice if points had been taken.
    EXPECT_EQ(points.totalPoint, 100);
}

TEST_F(EventTradesTest, AWordNeedsALetterForEachOfItsPlaces) {
    auto word = Begin<LettersEvent>(IEventData::Type::EventInGame_04);
    word.wordEvent = "PIZZA";
    word.maxExchangeReward = 1;
    word.rewards = {{ItemID::gold, 50}};
    const int gold = Player().gold;
    const auto exchange = [&] { return EventTrades::Exchange(word); };
    Refuses(Status::NotEnough, exchange);
    word.SetWordItemCollected("PIZA");
    // The word has two places for Z. The single Z collected fills the first, and the fourth place
    // stays at 0, which is why the trade is still refused.
    EXPECT_EQ(word.myWordQuantity, (std::vector{1, 1, 1, 0, 1}));
    Refuses(Status::NotEnough, exchange);
    // The Z goes to the empty fourth place and the P on top of the first, which gives 2, 1, 1, 1,
    // 1. The trade takes one from each place, so the spare P is left.
    word.SetWordItemCollected("ZP");
    EXPECT_EQ(exchange().status, Status::Successful);
    EXPECT_EQ(word.myWordQuantity, (std::vector{1, 0, 0, 0, 0}));
    EXPECT_EQ(Player().gold, gold + 50);
    // The word is complete again, so what refuses is maxExchangeReward of 1.
    word.SetWordItemCollected("PIZZA");
    Refuses(Status::NoneLeft, exchange);
}

TEST_F(EventTradesTest, EggsOfAnEventHoldItsPetsAndAreCounted) {
    Save().petEggEvent = std::make_shared<PetEggEvent>(Begin<PetEggEvent>(IEventData::Type::MetaEvent_21));
    PetEggEvent& sale = *Save().petEggEvent;
    // Both pets weigh the same, so either may come out of an egg and the check below accepts both.
    sale.overridenPets = {{.petType = PetType{98}, .weightBase = 1e9f},
                          {.petType = PetType{68}, .weightBase = 1e9f}};
    int counted = 0;
    // Adds up the reported values instead of the calls, so one report of 10 would count like ten
    // reports of 1.
    ProgressReports::Current().onMissionValue.Add([&counted](MissionValueType type, int value) {
        if (type == MissionValueType::BuyPet) counted += value;
    });
    // Enough for ten eggs at the price asked before the first. Ending at 0 diamonds therefore also
    // shows that the price didn't change on the way.
    Player().diamond = 10 * EventTrades::PriceOfEgg(sale).price;
    for (int i = 1; i <= 10; ++i) {
        const auto bought = EventTrades::BuyEgg(sale);
        ASSERT_EQ(bought.status, Status::Successful) << i;
        ASSERT_TRUE(bought.rewards.at(0).pet);
        const PetType pet = bought.rewards[0].pet->petType;
        EXPECT_TRUE(pet == PetType{98} || pet == PetType{68}) << static_cast<int>(pet);
        EXPECT_FALSE(sale.available) << "other eggs hold what they always do";
    }
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_EQ(sale.petBuyCount, 10);
    EXPECT_EQ(counted, 10);
    const auto buy = [&] { return EventTrades::BuyEgg(sale); };
    // The player has no diamonds left either, yet the answer is NoneLeft: the limit is reported
    // before the price. With the count back at 9 the missing diamonds are what is told.
    Refuses(Status::NoneLeft, buy);
    sale.petBuyCount = 9;
    Refuses(Status::NotEnough, buy);
    EXPECT_EQ(sale.petBuyCount, 9);
}

// As often as the table's weights say, within four standard deviations.
TEST_F(EventTradesTest, AHundredThousandTurnsOfTheWheelComeOutAsTheTableSays) {
    const auto& slots = LuckyWheelInfo::Instance().listSlot;
    std::vector<int> drawn(slots.size());
    double total = 0;
    for (const auto& slot : slots) total += slot.weight;
    constexpr int turns = 100'000;
    const LogCapture quiet;
    for (int i = 0; i < turns; ++i) {
        if (i % 1000 == 0) DataManager::ResetToDefault();  // what was won fills the save
        // Taken anew in each turn and after the reset, so that it belongs to the save in use.
        LuckyWheelData& wheel = *Save().luckyWheelData;
        // Set back before each turn, so that earlier turns can't use up the spins.
        wheel.spinLeft = wheel.numberOfFreeRoll = 2;
        const auto spun = LuckyWheel::Spin(LuckyWheel::Turn::Diamonds).TakeAnswer();
        ASSERT_EQ(spun.status, LuckyWheel::Status::Successful);
        // The answer names a place on the wheel, and listSlotIndex says which slot of the table
        // lies there. Counting by place would mix up the slots.
        ++drawn.at(static_cast<size_t>(wheel.listSlotIndex.at(static_cast<size_t>(spun.place))));
    }
    for (size_t i = 0; i < slots.size(); ++i) {
        const double share = slots[i].weight / total, expected = turns * share;
        // The spread of such a count is the root of turns * share * (1 - share). A slot with a
        // share of 0.1 is expected 10000 times, with a deviation of about 95, so it may be off by
        // some 379.
        EXPECT_NEAR(drawn[i], expected, 4 * std::sqrt(expected * (1 - share))) << "slot " << i;
    }
}

}  // namespace
}  // namespace game
