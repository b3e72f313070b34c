// Score events where no service tells of any: which one is on, and what a flight in it is worth.

#include "game/player/progress/events/ScoreEvents.h"

#include <set>

#include "engine/base/Json.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using Board = EventBoards::Board;
using Kind = IEventData::Type;

class ScoreEventsOfDevice : public ProfileTest {
  protected:
    // Starts the events with nothing told by a service. The result is owned by the save's list and
    // is null when the list has fewer than two entries. After a later call the tests take the
    // pointer again, since entries may have been replaced.
    DungeonEventData* Open() {
        LiveEvents::InitEventData({});
        const auto& events = Save().listDungeonEventData;
        return events.size() > 1 ? events.front().get() : nullptr;
    }
    // To the first day of the next event of that kind.
    DungeonEventData& Await(Kind kind) {
        // Today is tried before the clock moves, so an event already on is returned at once. A
        // reference can't be null, hence the throw after 60 days.
        for (int day = 0; day < 60; ++day) {
            if (DungeonEventData* event = Open(); event && event->myType == kind && event->IsOn())
                return *event;
            PassDays(1);
        }
        throw std::runtime_error("it never comes");
    }
    static void PassDays(double days) { Clock::Pass(days * 24 * 60 * 60); }
    static int RankIn(const DungeonEventData& event, Board which = Board::OfEvent) {
        // A copy is prepared for ranking, so asking for a rank leaves the stored board as it was.
        auto board = ScoreEvents::BoardOf(event, which).record;
        board.PreprocessData();
        return EventBoards::StandingOn(board).rank;
    }
    size_t Letters() { return Save().mailBoxData->listMails.size(); }
};

TEST_F(ScoreEventsOfDevice, TakeTurnsWithAPauseBetween) {
    std::set<std::string> names;
    int daysOn = 0;
    constexpr int weeks = 6;
    for (int day = 0; day < weeks * 7; ++day, PassDays(1)) {
        const DungeonEventData* event = Open();
        if (!event || !event->IsOn()) continue;
        ++daysOn;
        // The id up to its first space is the event's name; what follows is cut off, so repeats of
        // one event count once in the set.
        names.insert(event->eventId.substr(0, event->eventId.find(' ')));
    }
    EXPECT_EQ(names.size(), 6u);
    // Six weeks are 42 days, of which 24 must have an event on.
    EXPECT_EQ(daysOn, weeks * 4);
}

TEST_F(ScoreEventsOfDevice, KeepKeysAndScoresInTheSave) {
    DungeonEventData& event = Await(Kind::DungeonEvent_00);
    EXPECT_EQ(event.currentKey, 5);
    event.SpendKey();
    event.SpendKey();
    ScoreEvents::Count(event, 900);
    ScoreEvents::Count(event, 700);
    // Copied, because the list is replaced below and the reference to the event can't be relied on
    // after that.
    const std::string id = event.eventId;
    for (int i = 0; i < 3; ++i) Open();
    auto& events = Save().listDungeonEventData;  // as the next start of the game reads it
    // The declared type of events is a reference; decay_t strips it so that a list can be built by
    // value.
    events = FromJson<std::decay_t<decltype(events)>>(ToJson(events));
    const DungeonEventData* again = Open();
    ASSERT_TRUE(again);
    EXPECT_EQ(again->eventId, id);
    EXPECT_EQ(again->currentKey, 3) << "none comes back with the menu";
    EXPECT_EQ(again->Best(), 900);
}

TEST_F(ScoreEventsOfDevice, CountAFlightThatNobodyCameBackFrom) {
    DungeonEventData& tour = Await(Kind::DungeonEvent_03);
    tour.flown.began = ServerDay::TimeThere();
    // KeepUnfinished takes only a score, so the event being flown has to be set as the current
    // one, with the pointer that the list itself shares.
    for (const auto& event : Save().listDungeonEventData)
        if (event.get() == &tour) Save().currentDungeonEventData = event;
    ScoreEvents::KeepUnfinished(1'000'000);
    EXPECT_EQ(tour.Best(), 0) << "it may go on";
    const size_t before = Letters();
    PassDays(1);
    const DungeonEventData* next = Open();
    ASSERT_TRUE(next);
    // The kept score stays with the flight, while Best() speaks of the new day and starts at 0.
    EXPECT_EQ(next->flown.best, 1'000'000);
    EXPECT_EQ(next->Best(), 0) << "it was yesterday";
    EXPECT_GT(Letters(), before);
}

TEST_F(ScoreEventsOfDevice, TellOnceHowTheyEnded) {
    DungeonEventData& event = Await(Kind::DungeonEvent_00);
    // Without a score the player stands behind 50 others.
    EXPECT_EQ(RankIn(event), 51);
    ScoreEvents::Count(event, 1'000'000);
    EXPECT_EQ(RankIn(event), 1);
    EXPECT_FALSE(ScoreEvents::TakeResult()) << "it is on";
    PassDays(4);
    Open();
    // Counted after Open, so the letters that follow come from TakeResult itself: one for each
    // reward of the prize.
    const size_t before = Letters();
    const auto result = ScoreEvents::TakeResult();
    ASSERT_TRUE(result);
    EXPECT_EQ(result->rankMe, 1);
    EXPECT_EQ(result->prizeInfo->absoluteRank, 1);
    EXPECT_EQ(result->top3.size(), 3u);
    EXPECT_EQ(Letters(), before + result->prizeInfo->rewards.size());
    EXPECT_FALSE(ScoreEvents::TakeResult());
    Open();
    EXPECT_FALSE(ScoreEvents::TakeResult());
}

TEST_F(ScoreEventsOfDevice, EndWellForWhoFlewAlone) {
    DungeonEventData& event = Await(Kind::DungeonEvent_00);
    ScoreEvents::Count(event, 100);
    // The league is filled first and emptied after, or filling it could bring the others back.
    OwnLeague().InitValueOfflineIfNeeded();
    OwnLeague().npcs.clear();  // a save that lost them
    PassDays(4);
    Open();
    const auto result = ScoreEvents::TakeResult();
    ASSERT_TRUE(result);
    EXPECT_EQ(result->rankMe, 1);
    EXPECT_EQ(result->top3.size(), 1u);
}

TEST_F(ScoreEventsOfDevice, PayNothingTwiceWhenTheClockGoesBack) {
    DungeonEventData& event = Await(Kind::DungeonEvent_03);
    // The moment at which the event is on; the clock returns here twice, after its prizes were
    // taken.
    const DateTime then = Clock::Utc();
    ScoreEvents::Count(event, 1'000'000);
    PassDays(5);
    Open();
    ASSERT_TRUE(ScoreEvents::TakeResult());
    const size_t paid = Letters();
    Clock::Set(then);
    DungeonEventData* again = Open();
    ASSERT_TRUE(again);
    EXPECT_FALSE(again->IsOn()) << "its prizes were given";
    // Even a better score in the event that was paid must bring neither a result nor a letter.
    ScoreEvents::Count(*again, 2'000'000);
    PassDays(5);
    Open();
    EXPECT_FALSE(ScoreEvents::TakeResult());
    EXPECT_EQ(Letters(), paid);

    for (int week = 0; week < 70; ++week, PassDays(7)) Open();  // more than are remembered
    Clock::Set(then);
    again = Open();
    // Both no event at all and one that isn't on are right here.
    EXPECT_FALSE(again && again->IsOn());
}

TEST_F(ScoreEventsOfDevice, EachDayOfATourCountsByItself) {
    DungeonEventData& tour = Await(Kind::DungeonEvent_03);
    tour.flown.began = DateTimeHelper::GetTimeNow();
    EXPECT_TRUE(tour.Counts());
    ScoreEvents::Count(tour, 1'000'000);
    EXPECT_EQ(tour.Best(), 1'000'000);
    const size_t before = Letters();
    PassDays(1);
    // A flight belongs to the day on which it began, so after midnight its score no longer counts
    // for the tour.
    EXPECT_FALSE(tour.Counts()) << "it began yesterday";
    EXPECT_EQ(tour.Best(), 0);
    EXPECT_EQ(RankIn(tour), 51);
    // The day's board is empty again, but yesterday's million still leads the board of all days.
    EXPECT_EQ(RankIn(tour, Board::OfAllDays), 1);
    ScoreEvents::Count(tour, 10);
    const size_t paid = Letters();
    // The letters for yesterday came without a call to Open; the one below must not send them
    // again.
    EXPECT_GT(paid, before);
    Open();
    EXPECT_EQ(Letters(), paid) << "once";
}

}  // namespace
}  // namespace game
