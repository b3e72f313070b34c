/*
 * Checks which events are on at a given moment, what the player keeps in them and what happens
 * when the clock is wrong or the service is silent. A test hands a list to
 * LiveEvents::InitEventData(), directly, from the remote values or from Told(), and then looks at
 * the events in the save. Calling it again with the same id updates an event and keeps its
 * progress, so tests call it after each change of the clock or of the list. The last tests leave
 * that path and look at dungeon events, whose keys come back with time.
 */
#include "game/player/progress/events/LiveEvents.h"

#include <set>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/services/RotatingBanners.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using enum IEventData::Type;

// The tests begin between the first two of these: what starts at begun is on already, and what
// starts at toCome is not.
constexpr const char *begun = "2026-06-15T15:00:00Z", *toCome = "2026-06-15T17:00:00Z",
                     *end = "2026-06-20T00:00:00Z";

class LiveEventsTest : public ProfileTest {
  protected:
    // The start comes before the end in the parameters but after it in WSEventData, and both are
    // strings, so a mix-up would compile.
    static WSEventData Event(IEventData::Type type, std::string id, std::string data = "{}",
                             std::string from = begun, std::string until = end) {
        return {type, std::move(id), std::move(data), std::move(until), std::move(from)};
    }
    // Each id is followed by a space, the last one too, so the expected texts end with one.
    static std::string Listed(const std::vector<std::shared_ptr<IEventData>>& events) {
        std::string ids;
        for (const auto& event : events) ids += event->eventId + " ";
        return ids;
    }
};

// Not all that is on is listed. The bank and the first purchase have members of their own in the
// save and appear in none of the three lists, and the land and the monsters are left out as well.
TEST_F(LiveEventsTest, AreListedWhileTheyAreOn) {
    LiveEvents::InitEventData({
        Event(MetaEvent_18, "diamonds"),
        Event(MetaEvent_04, "points"),
        Event(EventInGame_04, "words"),
        Event(MetaEvent_20, "bank"),
        Event(MetaEvent_05, "tomorrow", "{}", toCome),
        Event(MetaEvent_19, "yesterday", "{}", begun, "2026-06-15T15:59:59Z"),
        Event(MetaEvent_22, "no dates", "{}", "", ""),
        Event(MetaEvent_06, "a wrong date", "{}", "soon"),
        Event(MetaEvent_21, "no JSON", "{"),
        Event(DungeonEvent_02, "a land"),
        Event(EventInGame_00, "monsters"),
        Event(MetaEvent_DoubleFirstBuyDiamond, "twice", "{}", "", ""),
    });
    // The order is not the one they were told in, which began with the diamonds.
    EXPECT_EQ(Listed(Save().listGlobalEventData), "words points diamonds ");
    EXPECT_EQ(Listed(Save().listMetaEventData), "points diamonds ");
    EXPECT_EQ(Listed(Save().listEventInGameData), "words ");
    EXPECT_TRUE(Save().piggyBankEvent && Save().firstDiamondsEvent);
    EXPECT_FALSE(Save().lowerPricesEvent || Save().moreGoldEvent || Save().equipmentEggEvent ||
                 Save().eggContentsEvent || Save().petEggEvent);
    EXPECT_EQ(Save().listDungeonEventData.back(), Save().dungeonTowerOfTrialsData);

    // This is exactly the end time, and an event is no longer on then. The list is empty as well,
    // yet the first purchase stays.
    Clock::Set(DateTime(2026, 6, 20, 0));
    LiveEvents::InitEventData({});
    EXPECT_FALSE(Save().moreDiamondsEvent);
    EXPECT_TRUE(Save().listGlobalEventData.empty());
    EXPECT_TRUE(Save().firstDiamondsEvent) << "until another one comes";
}

TEST_F(LiveEventsTest, KeepWhatThePlayerHasDoneInThem) {
    // The id in here is not the one that counts: the next call finds this event again under
    // "points".
    const char* points =
        R"({"eventId":"?","pointNeedToClaimReward":30,"rewards":[{"rewardId":1,"quantity":5}]})";
    LiveEvents::InitEventData({Event(MetaEvent_04, "points", points)});
    const auto event = Save().eggPointsEvent;
    ASSERT_EQ(event->rewards.size(), 1u);
    EXPECT_EQ(event->rewards[0].item->infoId, ItemID::diamond);
    EXPECT_EQ(event->pointNeedToClaimReward, 30);
    event->totalPoint = 70;

    // The same id updates the same object: the new price of 40 is taken over while the 70 points
    // stay.
    LiveEvents::InitEventData({Event(MetaEvent_04, "points", R"({"pointNeedToClaimReward":40})")});
    EXPECT_EQ(Save().eggPointsEvent, event);
    EXPECT_EQ(event->totalPoint, 70);
    EXPECT_EQ(event->pointNeedToClaimReward, 40);

    const LogCapture log;
    // Text where a number belongs: the log names the event, and it goes on with the values it had.
    LiveEvents::InitEventData({Event(MetaEvent_04, "points", R"({"pointNeedToClaimReward":"many"})")});
    EXPECT_TRUE(log.Has("points"));
    EXPECT_EQ(event->pointNeedToClaimReward, 40);
    EXPECT_EQ(Listed(Save().listMetaEventData), "points ");

    // Two of one kind are on at once, and the later one in the list wins. Its id is new, so it
    // starts without points.
    LiveEvents::InitEventData(
        {Event(MetaEvent_04, "new points", points), Event(MetaEvent_04, "newer", points)});
    EXPECT_EQ(Listed(Save().listMetaEventData), "newer ");
    EXPECT_EQ(Save().eggPointsEvent->totalPoint, 0);
}

TEST_F(LiveEventsTest, ANewPiggyBankIsEmpty) {
    const char* banks = R"({"piggyConfig":[{"level":1,"diamondLimit":90,"percentOfDiamondSaved":10}]})";
    LiveEvents::InitEventData({Event(MetaEvent_20, "bank", banks)});
    EXPECT_EQ(Save().piggyBankEvent->At(0)->diamondLimit, 90);
    Player().piggyLevelIndex = 1;
    Player().listPiggySpent.resize(2);
    // The same id again, as at any later start, must not touch the level the player has reached.
    LiveEvents::InitEventData({Event(MetaEvent_20, "bank", banks)});
    EXPECT_EQ(Player().piggyLevelIndex, 1);
    // A different id is a new bank, so the level goes back to 0 and what was put aside in the old
    // one is forgotten.
    LiveEvents::InitEventData({Event(MetaEvent_20, "another", banks)});
    EXPECT_EQ(Player().piggyLevelIndex, 0);
    EXPECT_TRUE(Player().listPiggySpent.empty());
}

// They come an hour after they were first heard of, and stay for a day; by the game's clock.
TEST_F(LiveEventsTest, WelcomeBanksHaveTimesOfTheirOwn) {
    // Sets the clock, tells of a first and a third bank and returns the one in front. The id of
    // the third stays the same, so its times run on while the first one changes.
    const auto look = [this](const char* id, DateTime utc) {
        Clock::Set(utc);
        const std::string times = R"({"showAfterSeconds":3600,"hideAfterSeconds":86400,"winScore":3})";
        LiveEvents::InitEventData({Event(MetaEvent_PiggyBankStage_1, id, times),
                                   Event(MetaEvent_PiggyBankStage_3, "third", times)});
        const auto& banks = Save().stagePiggyBanks;
        return banks.empty() ? nullptr : banks[0];
    };
    const DateTime noon(2026, 6, 15, 16);
    const auto bank = look("first", noon);
    ASSERT_EQ(Save().stagePiggyBanks.size(), 2u);
    EXPECT_EQ(bank->winScore, 3);
    EXPECT_FALSE(bank->hadShowed);
    // Heard of at hour 0 and due at hour 1, so at hour 2 it has been showing for an hour. It is
    // still the same object.
    EXPECT_EQ(look("first", noon + TimeSpan::Hours(2)), bank);
    EXPECT_TRUE(bank->hadShowed);
    EXPECT_EQ(bank->showTimeDate, DateTimeHelper::GetTimeNow() - TimeSpan::Hours(1));
    // Under a new id the hour of waiting begins again: heard of at hour 3, it is not due before
    // hour 4. It takes the place of the old one, so there are still two.
    EXPECT_FALSE(look("second", noon + TimeSpan::Hours(3))->hadShowed);
    EXPECT_EQ(Save().stagePiggyBanks.size(), 2u);
    const auto third = Save().stagePiggyBanks[1];
    const DateTime end = third->hideTimeDate;
    // By now the day of the third bank has passed. It is told of again under the same id, and this
    // must not set new times.
    look("second", noon + TimeSpan::Hours(25));
    EXPECT_EQ(Save().stagePiggyBanks[1], third);
    EXPECT_EQ(third->hideTimeDate, end) << "its day is over, and no other one begins";
    EXPECT_FALSE(third->CanShow());
}

TEST_F(LiveEventsTest, AfterAWelcomeBankThatWasBoughtNoOtherOneComes) {
    // Both banks are due at once and stay for an hour. The second is returned, as the test is
    // about what becomes of it.
    const auto look = [] {
        const std::string times = R"({"showAfterSeconds":0,"hideAfterSeconds":3600})";
        LiveEvents::InitEventData({Event(MetaEvent_PiggyBankStage_1, "first", times),
                                   Event(MetaEvent_PiggyBankStage_2, "second", times)});
        return LiveEvents::GetMetaPiggyBankStage(MetaEvent_PiggyBankStage_2);
    };
    look();
    // A minute takes the clock past the moment they were first heard of, which is also when they
    // begin to show.
    Clock::Pass(60);
    EXPECT_TRUE(look()->CanShow());
    // Buying the first bank hides the second, now and also after the hour is over.
    LiveEvents::GetMetaPiggyBankStage(MetaEvent_PiggyBankStage_1)->bought = true;
    EXPECT_FALSE(look()->CanShow());
    Clock::Pass(3600);
    EXPECT_FALSE(look()->CanShow());
}

TEST_F(LiveEventsTest, AWrongClockTakesNothingAndGivesNothingTwice) {
    const char* banks = R"({"piggyConfig":[{"level":1,"diamondLimit":90,"percentOfDiamondSaved":10}]})";
    // The same four events each time, so whatever differs after a call comes from the clock or
    // from the save.
    const auto look = [&] {
        LiveEvents::InitEventData({Event(EventInGame_04, "word", R"({"wordEvent":"MOON"})"),
                                   Event(MetaEvent_04, "points"), Event(MetaEvent_21, "eggs"),
                                   Event(MetaEvent_20, "bank", banks)});
    };
    look();
    // M and two times O fill the first three places of MOON and leave N empty, which gives 1, 1,
    // 1, 0.
    Save().lettersEvent->SetWordItemCollected("MOO");
    Save().lettersEvent->exchangedRewardCount = 2;
    Save().eggPointsEvent->totalPoint = 70;
    Save().petEggEvent->petBuyCount = 9;
    Player().InPiggyBank().piggySpent = 40;
    const DateTime now = Clock::Utc();
    // One moment long before the events and two after their end, the last by more than ten years.
    for (const int days : {-300, 40, 4000}) {
        Clock::Set(now + TimeSpan::Days(days));
        look();
        EXPECT_FALSE(Save().lettersEvent || Save().eggPointsEvent) << days;
        // Being told of nothing, on top of the wrong date, must not lose the progress either.
        LiveEvents::InitEventData({});
        // Writing and reading the save shows that progress is kept in it and not just in memory.
        // After Install() the events are new objects, so they are fetched from Save() again.
        auto save = DataManager::Load(Save().GenerateDataJsonString());  // and the game is started again
        DataManager::Install(std::move(save));
        Clock::Set(now);
        look();
        ASSERT_TRUE(Save().lettersEvent && Save().eggPointsEvent && Save().petEggEvent) << days;
        EXPECT_EQ(Save().lettersEvent->myWordQuantity, (std::vector{1, 1, 1, 0})) << days;
        EXPECT_EQ(Save().lettersEvent->exchangedRewardCount, 2);
        EXPECT_EQ(Save().eggPointsEvent->totalPoint, 70);
        EXPECT_EQ(Save().petEggEvent->petBuyCount, 9);
        EXPECT_EQ(Player().InPiggyBank().piggySpent, 40);
    }
}

TEST_F(LiveEventsTest, AnEventIsOnAtTheSameMomentEverywhere) {
    const auto event = Event(MetaEvent_04, "points", "{}", begun, "2026-06-15T16:30:00Z");
    // The moment is 16:00 UTC each time and only the zone differs. If the event ended or began
    // anew in one of them, the points would not add up to 3.
    for (const int zone : {-11, 0, 13}) {
        Clock::Set(DateTime(2026, 6, 15, 16), TimeSpan::Hours(zone));
        LiveEvents::InitEventData({event});
        ASSERT_TRUE(Save().eggPointsEvent) << zone;
        Save().eggPointsEvent->totalPoint += 1;
    }
    EXPECT_EQ(Save().eggPointsEvent->totalPoint, 3);
    Clock::ChangeByHand(TimeSpan::Hours(5));
    EXPECT_TRUE(Save().eggPointsEvent->IsOn()) << "who turns the clock changes nothing";
    // From 16:00 this leads to 16:30:01, one second after the end.
    Clock::Pass(1801);
    EXPECT_FALSE(Save().eggPointsEvent->IsOn());
}

TEST_F(LiveEventsTest, ABankThatIsToComeLeavesThePresentOneItsDiamonds) {
    const char* banks = R"({"piggyConfig":[{"level":1,"diamondLimit":90,"percentOfDiamondSaved":10}]})";
    LiveEvents::InitEventData({Event(MetaEvent_20, "bank", banks)});
    Player().InPiggyBank().piggySpent = 40;
    // The next bank is told of in place of the present one but starts an hour later. Until then
    // the old one stays, and so do its 40 diamonds.
    LiveEvents::InitEventData({Event(MetaEvent_20, "next", banks, toCome)});
    EXPECT_EQ(Player().InPiggyBank().piggySpent, 40);
    EXPECT_EQ(Save().piggyBankEvent->eventId, "bank");
}

// ---- where no service speaks

class WeeksOfEventsTest : public LiveEventsTest {
  protected:
    // Takes the events from Told() and not from a list of the test, and returns the kinds that are
    // listed, each followed by a space.
    std::string On() {
        LiveEvents::InitEventData(LiveEvents::Told());
        std::string kinds;
        for (const auto& event : Save().listGlobalEventData) kinds += NameOf(event->myType) + " ";
        return kinds;
    }
};

TEST_F(WeeksOfEventsTest, OneOrTwoAreOnAtATimeAndNoneComesBackForAQuarterOfAYear) {
    const LogCapture log;
    std::set<std::string> words;
    int days = 0, quiet = 0;
    // Thirteen weeks, day by day. The first day is a Monday, so 0 in days % 7 is a Monday and 6 a
    // Sunday.
    for (const DateTime monday = Clock::Utc(); days < 13 * 7; ++days) {
        Clock::Set(monday + TimeSpan::Days(days));
        const std::string on = On();
        const size_t events = Save().listGlobalEventData.size();
        EXPECT_LE(events, 2u) << days << " " << on;
        EXPECT_TRUE(events > 0 || days % 7 == 6) << "only a Sunday may be quiet: day " << days;
        quiet += events == 0;
        EXPECT_FALSE(Save().lowerPricesEvent && Save().equipmentEggEvent) << "trunks on sale, twice";
        if (days % 7 == 0) {
            ASSERT_TRUE(Save().lettersEvent) << days;
            // insert() tells whether the word is new, so one that comes back within the quarter
            // fails here.
            EXPECT_TRUE(words.insert(Save().lettersEvent->wordEvent).second);
            EXPECT_EQ(Save().lettersEvent->exchangedRewardCount, 0);
            // Leaves a mark in this week's letters. If the next Monday did not bring new ones, the
            // check for 0 above would find it.
            Save().lettersEvent->exchangedRewardCount = 1;
        }
        if (Save().petEggEvent)
            for (const auto& row : Save().petEggEvent->overridenPets)
                EXPECT_TRUE(std::ranges::count(RewardCollectInfo::Of(ItemID::petEgg3).poolRewardPet,
                                               row.petType, &RewardPetCollectInfo::petType));
    }
    EXPECT_EQ(words.size(), 13u);
    EXPECT_GT(quiet, 2) << "one has to look forward to something";
    // Other lines may be in the log; an error would mean that one of the written events does not
    // work.
    for (const LogCapture::Line& line : log.lines) EXPECT_NE(line.level, LogLevel::Error) << line.message;
}

TEST_F(WeeksOfEventsTest, WhoTurnsTheClockToAnotherWeekAndBackGainsNothing) {
    On();
    const DateTime now = Clock::Utc();
    Save().lettersEvent->exchangedRewardCount = 7;
    // Each of these weeks has letters of its own, so none may show the 7 of the first.
    for (int week = 1; week <= 13; ++week) {
        Clock::Set(now + TimeSpan::Days(7 * week));
        On();
        EXPECT_EQ(Save().lettersEvent->exchangedRewardCount, 0);
    }
    Clock::Set(now);
    On();
    EXPECT_EQ(Save().lettersEvent->exchangedRewardCount, 7);
    // So many weeks push the first one out of memory. Its letters may then be missing, but they
    // must not come back with a count of 0, or the rewards could be had again.
    for (int week = 1; week <= 40; ++week) {  // more than are remembered
        Clock::Set(now + TimeSpan::Days(7 * week));
        On();
    }
    Clock::Set(now);
    On();
    EXPECT_TRUE(!Save().lettersEvent || Save().lettersEvent->exchangedRewardCount == 7);
}

TEST_F(WeeksOfEventsTest, PiggyBanksComeWithTheWeeksAndThoseForNewPlayersOnce) {
    const DateTime first = Clock::Utc();
    // Sets of ids, so a bank that is there for many weeks counts once and the sizes tell how many
    // different ones came in half a year.
    std::set<std::string> banks, welcome, doubled;
    for (int week = 0; week < 26; ++week) {
        Clock::Set(first + TimeSpan::Days(7 * week));
        On();
        if (Save().piggyBankEvent) banks.insert(Save().piggyBankEvent->eventId);
        for (const auto& bank : Save().stagePiggyBanks) welcome.insert(bank->eventId);
        // There is no check for null here, so this event has to be there in each of the weeks.
        doubled.insert(Save().firstDiamondsEvent->eventId);
    }
    EXPECT_EQ(banks.size(), 2u);
    EXPECT_EQ(welcome.size(), 3u);
    EXPECT_EQ(doubled.size(), 1u);
}

TEST_F(WeeksOfEventsTest, ABankKeepsItsDiamondsWhileTheClockShowsAnotherOne) {
    const DateTime now(2026, 7, 22);
    Clock::Set(now);
    On();
    ASSERT_TRUE(Save().piggyBankEvent);
    Player().InPiggyBank().piggySpent = 40;
    // Thirteen weeks later there is another bank, and it starts empty.
    Clock::Set(now + TimeSpan::Days(91));
    On();
    EXPECT_EQ(Player().InPiggyBank().piggySpent, 0);
    // A different amount than before, so that the 40 below can only be those of the first bank.
    Player().InPiggyBank().piggySpent = 70;
    Clock::Set(now);
    On();
    EXPECT_EQ(Player().InPiggyBank().piggySpent, 40);
}

TEST_F(WeeksOfEventsTest, LettersOfAServiceStayGoodOnceItFallsSilent) {
    RemoteConfig::Current().Set("ValueEventInGame04", R"({"eventId":"told","timeStart":"2026-06-01Z",)"
                                                      R"("timeExpire":"2026-07-01Z","wordEvent":"MOON"})");
    On();
    Save().lettersEvent->SetWordItemCollected("MOO");
    // The empty value stands for a service that no longer says anything. The letters already
    // collected keep the told event going until its own end date.
    RemoteConfig::Current().Set("ValueEventInGame04", "");
    On();
    EXPECT_EQ(Save().lettersEvent->eventId, "told");
    EXPECT_EQ(Save().lettersEvent->wordEvent, "MOON");
    EXPECT_EQ(Save().lettersEvent->myWordQuantity, (std::vector{1, 1, 1, 0}));
    EXPECT_GT(Save().listGlobalEventData.size(), 1u) << "others are those of the week";
    // The very moment at which the told letters end, so others take their place.
    Clock::Set(DateTime(2026, 7, 1));
    On();
    EXPECT_NE(Save().lettersEvent->eventId, "told");
}

TEST_F(WeeksOfEventsTest, AServiceTakesOverAndLettersStayGoodUntilTheirWeekIsOver) {
    On();
    const std::string written = Save().lettersEvent->eventId;
    // Sets a remote value with the id "told" and dates from June to July. The caller adds what the
    // kind of event needs.
    const auto speak = [](const char* key, const char* event) {
        RemoteConfig::Current().Set(key, std::string(R"({"eventId":"told","timeStart":"2026-06-01Z",)") +
                                             R"("timeExpire":"2026-07-01Z",)" + event + "}");
    };
    // Nothing has been collected yet, so the told letters replace those of the week at once.
    speak("ValueEventInGame04", R"("wordEvent":"MOON")");
    On();
    EXPECT_EQ(Save().lettersEvent->eventId, "told");
    RemoteConfig::Current().Set("ValueEventInGame04", "");
    On();
    // One letter in the week's own word is enough to hold it: when the service speaks again, its
    // letters have to wait.
    Save().lettersEvent->SetWordItemCollected("A");
    speak("ValueEventInGame04", R"("wordEvent":"MOON")");
    speak("ValueMetaEvent18", R"("percentDiamondBonus":20)");
    // The letters listed are still the week's own, while MetaEvent_18 is the service's. Other
    // events of the week do not wait as the letters do.
    EXPECT_EQ(On(), "EventInGame_04 MetaEvent_18 ") << "the eggs of the week have gone";
    EXPECT_EQ(Save().lettersEvent->eventId, written);
    // Six days later the week's letters are over, and the told ones, which last until July, can
    // begin.
    Clock::Pass(6 * 24 * 3600);
    On();
    EXPECT_EQ(Save().lettersEvent->eventId, "told");
}

TEST_F(LiveEventsTest, APiggyBankIsBoughtLevelByLevel) {
    // -1 is the answer without a bank, and also for a bank without levels.
    EXPECT_EQ(PiggyBankEvent::GetVippoinPiggyBank(0), -1);
    EXPECT_FALSE(Player().OnWatchedAdsPiggyBank()) << "there is none";
    LiveEvents::InitEventData({Event(MetaEvent_20, "bank", "{}")});
    EXPECT_EQ(PiggyBankEvent::GetVippoinPiggyBank(0), -1) << "nor is there anything in this one";
    LiveEvents::InitEventData({Event(MetaEvent_20, "bank", R"({"piggyConfig":[
        {"diamondLimit":120,"percentOfDiamondSaved":10,"vipPoint":5},{"diamondLimit":90,"vipPoint":9}]})")});
    // A level beyond the last is treated as the last, so 99 gives the 9 points of the second one.
    EXPECT_EQ(PiggyBankEvent::GetVippoinPiggyBank(99), 9);

    // The first amount is set directly, and only the step down to 300 goes through SetDiamond().
    // It spends 200, and a tenth of that, 20, goes into the bank.
    Player().diamond = 500;
    Player().SetDiamond(300);
    EXPECT_EQ(Player().InPiggyBank().piggySpent, 20);
    int videos = 0;
    {
        const LogCapture log;
        while (Player().OnWatchedAdsPiggyBank()) ++videos;
    }
    EXPECT_EQ(videos, 3) << "a day";
    // The bank held 20 of its 120 before, so the three videos have filled the rest.
    EXPECT_TRUE(Player().IsPiggyBankFull());
    // A purchase empties the bank and moves on to the next level. There are two levels, so the
    // second purchase finishes the event.
    Player().OnPurchasePiggyBankSuccess();
    EXPECT_EQ(Player().InPiggyBank().piggySpent, 0);
    EXPECT_FALSE(Save().piggyBankEvent->IsEventFinished());
    Player().OnPurchasePiggyBankSuccess();
    EXPECT_TRUE(Save().piggyBankEvent->IsEventFinished());
    EXPECT_FALSE(Player().IsPiggyBankActive());
}

TEST_F(LiveEventsTest, RemoteValuesSayWhichThereAre) {
    const auto set = [](const char* key, const char* value) { RemoteConfig::Current().Set(key, value); };
    EXPECT_TRUE(LiveEvents::InRemoteConfig().empty());
    // The start is a date without a time and the end has a time without a zone; both forms have to
    // be understood.
    const char* event = R"({"eventId":"a","timeStart":"2026-06-15","timeExpire":"2026-06-16 10:00:00"})";
    set("ValueMetaEvent04", "{");
    set("ValueMetaEvent05", event);
    set("ValueMetaEvent_PiggyBank_Welcome_lv3", event);
    set("ValueMetaEvent21", "[");
    // Both events are there before the remote values are read, and the value of each is broken
    // JSON. The one for the eggs is taken away, while the one for the points stays.
    Save().petEggEvent = std::make_shared<PetEggEvent>();
    Save().eggPointsEvent = std::make_shared<EggPointsEvent>();
    const LogCapture log;
    const auto events = LiveEvents::InRemoteConfig();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].eventType, MetaEvent_05);
    EXPECT_EQ(events[1].eventType, MetaEvent_PiggyBankStage_3);
    EXPECT_FALSE(Save().petEggEvent) << "nobody buys eggs of which nobody knows what is in them";
    EXPECT_TRUE(Save().eggPointsEvent);
    LiveEvents::InitEventData(events);
    // Both events that could be read have the id "a", yet it is listed once: the welcome bank has
    // a list of its own.
    EXPECT_EQ(Listed(Save().listMetaEventData), "a ");
}

// Whoever starts them copies what is written, so all of it has to work.
TEST_F(LiveEventsTest, ThoseThatAreReadyCanStart) {
    const LogCapture log;
    // Each written event goes the way a told one would: into the remote values, read from there
    // and then started.
    for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7)) RemoteConfig::Current().Set(key, value);
    LiveEvents::InitEventData(LiveEvents::InRemoteConfig());
    EXPECT_EQ(Save().listMetaEventData.size(), 7u);
    EXPECT_EQ(Save().eggPointsEvent->rewards.size(), 2u);
    EXPECT_EQ(Save().stagePiggyBanks.size(), 3u);
    for (const PiggyConfigData& bank : Save().piggyBankEvent->listConfigs) {
        // ProductId("") gives what stands in front of each name. Cutting off that length leaves
        // the bare name, which has to be among the products that exist.
        const std::string name = bank.iapPackId.substr(ProductId("").size());
        EXPECT_TRUE(std::ranges::count(ProductNames(), name)) << bank.iapPackId;
        EXPECT_TRUE(IsPiggyBankPackId(bank.iapPackId));
    }
    const auto& eggs = RewardCollectInfo::Of(ItemID::petEgg3).poolRewardPet;
    // An override for a pet or a trunk item that its egg does not contain would have no effect, so
    // each is looked up in the pool, here and below.
    for (const auto& row : Save().petEggEvent->overridenPets)
        EXPECT_TRUE(std::ranges::count(eggs, row.petType, &RewardPetCollectInfo::petType))
            << "not in the egg";
    const auto& chests = RewardCollectInfo::Of(ItemID::equipmentEgg3).poolRewardEquipment;
    for (const auto& row : Save().equipmentEggEvent->overridenEquipments)
        EXPECT_TRUE(
            std::ranges::count(chests, row.equipmentType, &RewardEquipmentCollectInfo::equipmentType));

    DateTimeHelper::Instance().send = [](const HttpRequest&) { return HttpReply(); };
    GachaData::GachaDataInit(RemoteConfig::Get<RotatingBanners>().All());
    const auto banners = Save().gachaData->GetListActivatingBanner();
    EXPECT_EQ(banners.size(), 3u);
    for (const BannerData* banner : banners) {
        // A banner has to show at least one drone of rarity 5.
        EXPECT_TRUE(std::ranges::count(banner->listDronesBannerWillShow, 5, &BannerDroneData::rarity))
            << banner->bannerId << " shows nobody that it makes sure of";
        // Ten at once must cost less than ten one by one, or nobody would have a reason to buy
        // them together.
        EXPECT_LT(banner->priceX10, 10 * banner->price);
    }
    for (const LogCapture::Line& line : log.lines) EXPECT_NE(line.level, LogLevel::Error) << line.message;
}

// ---- events that are entered with keys

TEST_F(LiveEventsTest, KeysComeBackOneByOne) {
    const DateTime now = DateTimeHelper::GetTimeNow(), never = DungeonEventData::never;
    const TimeSpan one = TimeSpan::Minutes(10);
    // Times are given in periods of ten minutes from now, so at(-2.5) is 25 minutes ago.
    const auto at = [&](double periods) { return now + TimeSpan::Minutes(10 * periods); };
    // Three keys are the most, and then nothing is pending. With 1 key and at(-0.5), one comes
    // back and the next is due at 0.5, so the half period already waited is not lost. With
    // at(-2.5), keys were due at -2.5, -1.5 and -0.5, but two fill it up. With at(5) the wait is
    // cut to one period, since no key takes longer.
    const struct {
        int keys;
        DateTime pending;
        int keysThen;
        DateTime pendingThen;
    } cases[] = {
        {3, at(0.5), 3, never},    {1, never, 1, at(1)},      {1, at(5), 1, at(1)},
        {1, at(0.3), 1, at(0.3)},  {1, at(-0.5), 2, at(0.5)}, {1, at(-2.5), 3, never},
        {0, at(-1.5), 2, at(0.5)},
    };
    for (const auto& c : cases) {
        DungeonEventData event;
        event.maxCurrentKey = 3;
        event.timeFor1Key = static_cast<int>(one.TotalSeconds());
        event.currentKey = c.keys;
        event.timeToRegainKey = c.pending;
        event.RecalculateEventKey();
        EXPECT_EQ(event.currentKey, c.keysThen);
        EXPECT_EQ(event.timeToRegainKey, c.pendingThen) << c.keys;
    }
}

struct TowerTest : LiveEventsTest {
    // Current() makes a tower when the save has none, so setting dungeonTowerOfTrialsData to null
    // gives a new one at the next call.
    TowerOfTrials& Tower() { return *TowerOfTrials::Current(); }
    const MapTowerOfTrialsInfo& Table() { return MapTowerOfTrialsInfo::Instance(); }
};

TEST_F(TowerTest, BeginsAnewForAKey) {
    const auto tower = TowerOfTrials::Current();
    // The second call must return the same tower, or the progress in it would be lost.
    EXPECT_EQ(TowerOfTrials::Current(), tower);
    EXPECT_EQ(tower->currentKey, 3);
    EXPECT_EQ(tower->isLocked, Player().level < GameInformation::Instance().towerOfTrialUnlockLevel);
    EXPECT_FALSE(tower->IsOn()) << "it is no event that begins and ends";
    ASSERT_EQ(static_cast<int>(tower->listMapId.size()), Table().floors);
    EXPECT_EQ(tower->currentRewards.size(), tower->MapInfoSelected()->rewards.size());

    tower->highScore = 9;
    // Floors count from 0, so this is the last one. Going to a floor also clears the score reached
    // on the one before.
    tower->GoToFloor(Table().floors - 1);
    EXPECT_EQ(tower->highScore, 0);
    // One past the last floor means that the tower is done: there is no map and there are no
    // rewards, and asking for them must not fail.
    tower->GoToFloor(Table().floors);
    EXPECT_FALSE(tower->MapInfoSelected());
    EXPECT_TRUE(tower->currentRewards.empty());

    // Without keys a new beginning is still possible, because one is free. Reset() uses that up
    // and takes no key; after it the price is in diamonds, and CanReset() says no.
    tower->currentKey = 0;
    EXPECT_TRUE(tower->CanReset());
    EXPECT_EQ(tower->PriceOfReset(), 0);
    tower->Reset();
    EXPECT_EQ(tower->currentMap, 0);
    EXPECT_FALSE(tower->currentRewards.empty());
    EXPECT_EQ(tower->currentKey, 0);
    EXPECT_FALSE(tower->CanReset());
    EXPECT_EQ(tower->PriceOfReset(), Table().diamondNeedToRefresh);
}

TEST_F(TowerTest, HasAllItsKeysOnMondays) {
    const DateTime monday(2026, 6, 15);  // by the game's clock, four hours behind Greenwich
    const struct {
        DateTime now, next;
    } cases[] = {
        {{2026, 6, 10, 12}, monday},
        {{2026, 6, 14, 23}, monday},
        {{2026, 6, 15, 12}, monday + TimeSpan::Days(7)},
        {{2026, 6, 16}, monday + TimeSpan::Days(7)},
    };
    // Takes a time of the game's clock and adds the four hours to get UTC. The zone is that of the
    // device and must not matter.
    const auto set = [](DateTime ofGame, double zone = 0) {
        Clock::Set(ofGame + TimeSpan::Hours(4), TimeSpan::Hours(zone));
    };
    for (const auto& c : cases) {
        set(c.now);
        // Each case starts with a new tower, so that its next Monday is worked out from the time
        // just set.
        Save().dungeonTowerOfTrialsData = nullptr;
        EXPECT_EQ(Tower().timeToRegainMaxKey, c.next);
        Tower().currentKey = 1;
        Tower().canRefreshFree = false;
        // It is not yet Monday, so the single key stays. One second after the Monday begins, the
        // keys are full and the free beginning is back.
        Tower().RecalculateEventKey();
        EXPECT_EQ(Tower().currentKey, 1);
        set(c.next + TimeSpan::Seconds(1));
        Tower().RecalculateEventKey();
        EXPECT_EQ(Tower().currentKey, 3);
        EXPECT_TRUE(Tower().canRefreshFree);
    }
    Tower().currentKey = 1;
    Tower().canRefreshFree = false;
    // The same Monday noon seen from both ends of the world. The keys for this Monday were given
    // in the last case above, so none may come again in any of the zones.
    for (const double zone : {-11, 13, -11, 2}) {
        set(monday + TimeSpan::Days(7) + TimeSpan::Hours(12), zone);
        Tower().CheckTimeRegain();
        EXPECT_EQ(Tower().currentKey, 1) << "for who travels around the world on a Monday";
    }
    set({2026, 1, 1});  // the clock was wrong before, and had brought the keys then
    Tower().CheckTimeRegain();
    EXPECT_EQ(Tower().currentKey, 1);
    // The first of January 2026 is a Thursday, so the next Monday is the fifth. The date is
    // brought back from June, or the player would wait half a year for keys.
    EXPECT_EQ(Tower().timeToRegainMaxKey, DateTime(2026, 1, 5));
}

TEST_F(TowerTest, FloorsThatTheGameNoLongerHasAreDrawnAnew) {
    Tower().GoToFloor(4);
    const auto before = Tower().listMapId;
    Tower().CheckWhenLogin();
    // Floors whose maps exist stay as they are; otherwise each login would change the tower in the
    // middle of a climb.
    EXPECT_EQ(Tower().listMapId, before);
    // One map that does not exist is enough to have the floors drawn again. Their number and the
    // floor reached stay, and the rewards are those of the new map on that floor.
    Tower().listMapId[7] = 99999;
    Tower().CheckWhenLogin();
    EXPECT_EQ(Tower().listMapId.size(), before.size());
    EXPECT_EQ(Tower().currentMap, 4);
    EXPECT_EQ(Tower().currentRewards.size(), Tower().MapInfoSelected()->rewards.size());
}

}  // namespace
}  // namespace game
