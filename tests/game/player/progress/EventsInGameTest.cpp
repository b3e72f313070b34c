// What live events change in runs, and the letters that one of them has the player collect.

#include "game/fight/run/RunPlan.h"
#include "game/player/progress/events/EventsInGame.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Live events are read from JSON, as the service would send it, and then checked for what they do
// to letters and to runs. On builds an event through InitData, and Word is a shortcut for one that
// collects letters. The first tests work on such an event alone, filling and spending the places
// of its word. The last puts events into the save and has RunPlan::Of gather them, so there the
// clock and the list in the save decide what counts.
class EventsInGameTest : public ProfileTest {
  protected:
    // As the service tells it; on from yesterday until tomorrow.
    template <class Event>
    static std::shared_ptr<Event> On(const std::string& data) {
        // The times are handed over as text, reckoned from the test's clock at the moment the
        // event is made.
        const auto day = [](int days) {
            return ValueText<DateTime>::ToText(Clock::Local() + TimeSpan::Days(days));
        };
        auto event = std::make_shared<Event>();
        event->InitData({.eventId = "1", .data = data, .timeExpire = day(1), .timeStart = day(-1)});
        return event;
    }
    // The drop rates of 150 and -5 lie outside 0 to 100 on purpose: a run is expected to have 100
    // and 0.
    static std::shared_ptr<LettersEvent> Word(const std::string& word) {
        return On<LettersEvent>(R"({"wordEvent": ")" + word +
                                R"(", "percentDropRateFromMagicChest": 150, "percentDropRateFromBoss": -5,
            "maxExchangeReward": 3, "rewards": [{"rewardId": 1, "quantity": 20}]})");
    }
};

TEST_F(EventsInGameTest, LettersFillTheirPlacesOfTheWord) {
    using Places = std::vector<int>;
    struct Case {
        const char *word, *letters;
        Places places;
    };
    // Case doesn't matter, and letters the word lacks are dropped. Equal places aren't filled from
    // left to right: with three of them the second letter goes to the last, so AA gives 1, 0, 1
    // for aaa. Once each place has one, the next letter goes on top of the first.
    for (const auto& [word, letters, places] : {Case{"AA", "AAA", {2, 1}},
                                                {"AAA", "aaaa", {2, 1, 1}},
                                                {"aaa", "AA", {1, 0, 1}},
                                                {"ABA", "AB", {1, 1, 0}},
                                                {"ABA", "ZB?", {0, 1, 0}}}) {
        // A new event for each case, so that counting starts at zero.
        const auto event = Word(word);
        event->SetWordItemCollected(letters);
        EXPECT_EQ(event->myWordQuantity, places) << word << " " << letters;
    }
}

TEST_F(EventsInGameTest, AWordIsPaidWithEachOfItsLetters) {
    const auto event = Word("ABA");
    // Three A on two places make 2 and 1, and the B has 2, so the counts are 2, 2, 1 before the
    // first payment.
    event->SetWordItemCollected("AAABB");
    event->ConsumeWordQuantity();
    EXPECT_EQ(event->myWordQuantity, (std::vector<int>{1, 1, 0}));
    // The last A is at 0 by now. The call takes from the others all the same and leaves this one
    // at 0, so whether the word is complete has to be asked before.
    event->ConsumeWordQuantity();
    EXPECT_EQ(event->myWordQuantity, (std::vector<int>{0, 0, 0}));
}

TEST_F(EventsInGameTest, AnEventThatIsToldAgainKeepsItsWordAndTheLetters) {
    const auto event = Word("MOON");
    event->SetWordItemCollected("NO");
    // The counts belong to places of MOON and would mean nothing for STAR, so the word stays while
    // maxExchangeReward is taken over.
    event->InitData({.eventId = "1", .data = R"({"wordEvent": "STAR", "maxExchangeReward": 9})"});
    EXPECT_EQ(event->wordEvent, "MOON");
    EXPECT_EQ(event->myWordQuantity, (std::vector<int>{0, 1, 0, 1}));
    EXPECT_EQ(event->maxExchangeReward, 9);
}

TEST_F(EventsInGameTest, ARunHasWhatAllThatAreOnChange) {
    // Each event brings a different change, and one plan has to carry them together. The gold of
    // bosses ends up in plan.enemies, the rest in plan.event.
    Save().listEventInGameData = {
        Word("MOON"),
        On<SpecialEnemiesEvent>(R"({"listTypeSpecialEnemyAppear": [{"typeEnemy": 2001, "summonRate": 40}]})"),
        On<LongerPartnersEvent>(R"({"percentTimePartnerActiveBonus": 50})"),
        On<PetExpEvent>(R"({"percentPetExpBonus": 25})"),
        On<GoldenBossesEvent>(R"({"percentNumGoldItemDropBonusFromBoss": 30})"),
        On<OtherPowerUpsEvent>(R"({"weightDropPowerUpInfoOfMagicChest": {"weightDropPowerUp_LevelUp": 2}})"),
    };
    const RunPlan plan = RunPlan::Of(GamePlayMode::Endless);
    ASSERT_TRUE(plan.event);
    EXPECT_EQ(plan.event->wordEvent, "MOON");
    EXPECT_EQ(plan.event->percentDropRateWordEventFromMagicChest, 100);
    EXPECT_EQ(plan.event->percentDropRateWordEventFromBoss, 0);
    EXPECT_EQ(plan.event->listTypeSpecialEnemyAppear.at(0).summonRate, 40);
    EXPECT_EQ(plan.event->percentTimePartnerActiveBonus, 50);
    EXPECT_EQ(plan.event->percentPetExpBonus, 25);
    EXPECT_EQ(plan.event->weightDropPowerUpInfoOfMagicChest->levelUp, 2);
    EXPECT_EQ(plan.enemies.percentNumGoldItemDropBonusFromBoss, 30);

    // Replaces the whole list, so the enemy and the weight of 3 can come only from the event with
    // the word.
    Save().listEventInGameData = {On<LettersEvent>(
        R"({"wordEvent": "SUN", "listTypeSpecialEnemyAppear": [{"typeEnemy": 2001, "summonRate": 30}],
            "weightDropPowerUpInfoOfMagicChest": {"weightDropPowerUp_LevelUp": 3}})")};
    const RunPlan withGuest = RunPlan::Of(GamePlayMode::Endless);
    ASSERT_EQ(withGuest.event->listTypeSpecialEnemyAppear.size(), 1u) << "a guest comes along with a word";
    EXPECT_EQ(withGuest.event->weightDropPowerUpInfoOfMagicChest->levelUp, 3);

    // Has to lie beyond the day after the events were made, as they end then.
    Clock::Set(DateTime(2026, 6, 18));
    // Events that are over still leave plan.event set, just without a word. It is empty only once
    // the list is.
    EXPECT_FALSE(RunPlan::Of(GamePlayMode::Endless).event->HaveEventCollectWord()) << "they are over";
    Save().listEventInGameData.clear();
    EXPECT_FALSE(RunPlan::Of(GamePlayMode::Endless).event);
}

}  // namespace
}  // namespace game
