/*
 * Runs score events without a service: the table progress/scoreEvents names the events, and the
 * rest is worked out from it, the clock and the save. OfTheWeek picks one by the number of the
 * week, and Make builds it, taking up the player's earlier deeds if pastEvents has them. BoardAt
 * works out the rivals' scores from seeds whenever it is asked, so none of them are stored, and
 * the standings for prizes come from the same boards. Flights end in CountOn, which pays for a
 * finished day before it begins another. TakeResult later pays for the whole event once, and
 * isTold in the saved deeds marks that.
 */
#include "game/player/progress/events/ScoreEvents.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/SeededRandom.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Table.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/IEventInfo.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"

namespace game {

namespace {

// What the service would send as the data of an event, and who else flies in it.
struct WrittenScoreEvent {
    std::string name;
    IEventData::Type eventType{};
    int firstDay = 1, days = 7;              // of the week: 1 is Monday
    int maxCurrentKey = 0, timeFor1Key = 0;  // seconds
    int diamondNeedToRestoreFullKey = 0, staminaCost = 0;
    std::vector<int> diamondForRevive;
    ElementLandDungeon::ElementLand elementalLand{};
    std::optional<WSMountDetail> mount;
    std::optional<WSPetDetail> leftPet, rightPet;
    std::vector<int> rivalsAtLevel10, rivalsAtLevel60;  // their scores, by the level of the player's ship
    // Make hands all of this to InitData as JSON, so these names are also the keys under which the
    // event receives its data.
    FIELDS(WrittenScoreEvent, name, eventType, firstDay, days, maxCurrentKey, timeFor1Key,
           diamondNeedToRestoreFullKey, staminaCost, diamondForRevive, elementalLand, mount, leftPet,
           rightPet, rivalsAtLevel10, rivalsAtLevel60)
};

struct WrittenScoreEvents {
    std::vector<WrittenScoreEvent> events;
    // Has to be ascending, since BestOf searches it with lower_bound, and needs at least two
    // places, since BestOf works between two neighbours.
    std::vector<int> rivalPlaces;  // whose scores these are
    std::vector<DungeonEventPrize> prizes;
    FIELDS(WrittenScoreEvents, events, rivalPlaces, prizes)
};

// BestOf reads both lists of scores with indices found in rivalPlaces, so a shorter list would be
// read past its end.
const TablesAt<WrittenScoreEvents> table("progress/scoreEvents", [](const WrittenScoreEvents& all) {
    for (const WrittenScoreEvent& event : all.events)
        for (const auto* scores : {&event.rivalsAtLevel10, &event.rivalsAtLevel60})
            if (scores->size() != all.rivalPlaces.size() || scores->empty())
                LogError("assets/tables/progress/scoreEvents.json: " + event.name +
                         " needs a score for each of the rivalPlaces");
});
const WrittenScoreEvents& Written() { return Table<WrittenScoreEvents>("progress/scoreEvents"); }

// An event is called by its name and the Monday of its week.
const WrittenScoreEvent* WrittenOf(const std::string& eventId) {
    const auto& events = Written().events;
    // Cuts the id at its first space, so that "Name 2026-01-05" and "Name now" both lead to
    // "Name"; a name in the table can't hold a space itself. An id from elsewhere gives nullptr,
    // which callers take as not theirs.
    const auto found =
        std::ranges::find(events, eventId.substr(0, eventId.find(' ')), &WrittenScoreEvent::name);
    return found == events.end() ? nullptr : &*found;
}

// Looks only at ships that were summoned, and gives 1 when there are none.
int LevelOfBestShip() {
    int level = 1;
    for (const auto& ship : Ships().listMountDetail)
        if (ship->hasSummoned) level = std::max(level, ship->level);
    return level;
}

// All is by the days of the service, which begin with a whole minute.
TimeSpan Zone() {
    const DateTime utc = DateTimeHelper::UtcNow();
    // The two clocks are read one after the other, so their difference is slightly off; rounding
    // to whole minutes removes that, and the times of an event come out the same at each call.
    return TimeSpan::Minutes(std::round((ServerDay::TimeThere() - utc).TotalSeconds() / 60));
}

// Builds the event from the table, with what the player has done in it if the same id is among
// pastEvents. The moment it starts is in the time of the service, and is turned into UTC for
// InitData.
std::shared_ptr<DungeonEventData> Make(const WrittenScoreEvent& written, const std::string& eventId,
                                       DateTime from) {
    const auto event = DungeonEventData::Of(written.eventType);
    const auto& past = DataManager::Instance().pastEvents;
    const auto before = std::ranges::find(past, eventId, &PastEvent::eventId);
    if (before != past.end()) {
        // The cast assigns just the DungeonEventData part of what may be a derived type. OfTheWeek
        // keeps the deeds without jsonData, so InitData below has to follow in this case, too.
        static_cast<DungeonEventData&>(*event) = FromJson<DungeonEventData>(before->deeds);
    } else {
        event->currentKey = written.maxCurrentKey;
        // Taken once, when the event is first made, and kept with the deeds afterwards: the rivals
        // don't become stronger while the player's ships gain levels during the event.
        event->flown.shipLevel = LevelOfBestShip();
    }
    const auto utc = [from](int days) {
        return Format("{0:yyyy-MM-ddTHH:mm:ssZ}", from + TimeSpan::Days(days) - Zone());
    };
    event->InitData({written.eventType, eventId, ToJson(written), utc(written.days), utc(0)});
    // Has to come after InitData, which is given the end of the event. A new event marked as told
    // pays nothing, neither by day nor at its end.
    if (before == past.end()) event->flown.isTold = LiveEvents::IsForgotten(event->timeToInActive);
    return event;
}

// ---- who else flies

constexpr int rivals = 50;

// Goes between two scores by ratio instead of by difference: halfway from 100 to 10000 is 1000,
// not 5050. Both have to be above zero because of the logarithms.
double Between(double from, double to, double share) {
    return std::exp(std::lerp(std::log(from), std::log(to), share));
}

// The best score of a made-up player in the end, by their place.
double BestOf(const WrittenScoreEvent& written, int place, int shipLevel) {
    const std::vector<int>& places = Written().rivalPlaces;
    // The clamp leaves a neighbour on both sides, even for the first place. With places 1, 10 and
    // 50, place 4 gives next = 1 and a share of (4 - 1) / (10 - 1), a third of the way from the
    // first score to the second.
    const auto next =
        std::clamp<size_t>(std::ranges::lower_bound(places, place) - places.begin(), 1, places.size() - 1);
    const double between = static_cast<double>(place - places[next - 1]) / (places[next] - places[next - 1]);
    const auto at = [&](const std::vector<int>& scores) {
        return Between(scores[next - 1], scores[next], between);
    };
    // Level 10 or below uses the first list alone, level 60 or above the second, and level 35 lies
    // halfway between them.
    return Between(at(written.rivalsAtLevel10), at(written.rivalsAtLevel60),
                   std::clamp((shipLevel - 10) / 50.0, 0.0, 1.0));
}

// They begin with half of it, and every now and then beat themselves, each at their own pace.
int ScoreAt(double best, double passed, Random& pace) {
    const double flights = 2 + pace.Below(6);
    // The offset drawn from pace moves the steps, so that rivals don't all improve at the same
    // moment. With 4 flights, half of the time passed and an offset of 0.3, this is floor(2.3) / 4
    // = 0.5, and the score is 75% of the best. The same seed draws the same numbers, so a score
    // doesn't fall as time passes.
    const double flown =
        std::floor(std::clamp(passed, 0.0, 1.0) * flights + pace.Between(0, 0.95f)) / flights;
    return static_cast<int>(best * (0.5 + 0.5 * std::min(flown, 1.0)));
}

// Of one day; nobody is equally good each day.
int ScoreOnDay(double best, DateTime day, DateTime now, uint64_t seed) {
    // The number of the day is part of the seed, so a rival has other luck each day but the same
    // whenever that day is asked for again. ScoreAt goes on drawing from the same pace, so the
    // order of draws matters.
    Random pace(seed + static_cast<uint64_t>(day.ticks / TimeSpan::day));
    best *= pace.Between(0.7f, 1);
    return ScoreAt(best, (now - day).TotalDays(), pace);
}

// Back from UTC to the time of the service, in which days are counted here; the reverse of what
// Make does.
DateTime BeginOf(const DungeonEventData& event) { return event.timeToActive + Zone(); }
DateTime EndOf(const DungeonEventData& event) { return event.timeToInActive + Zone(); }

// Everyone flies what the event lends, so the board shows that in place of their own; a part that
// the event doesn't lend stays as it was.
void FlyWith(const TourDeSkyDungeon& tour, WSLeaderBoardItem& player) {
    const auto take = [](const auto& member, int& level, int& evolution) {
        level = member->level;
        evolution = member->levelEvolution;
    };
    if (tour.mount) {
        player.tambletType = static_cast<int>(tour.mount->mountType);
        take(tour.mount, player.tambletLevel, player.tambletLevelEvolution);
    }
    if (tour.leftPet) {
        player.leftPetType = static_cast<int>(tour.leftPet->petType);
        take(tour.leftPet, player.leftPetLevel, player.leftPetLevelEvolution);
    }
    if (tour.rightPet) {
        player.rightPetType = static_cast<int>(tour.rightPet->petType);
        take(tour.rightPet, player.rightPetLevel, player.rightPetLevelEvolution);
    }
}

WSEventLeaderboardResponse BoardAt(const WrittenScoreEvent& written, const DungeonEventData& event,
                                   EventBoards::Board which, DateTime now) {
    LeaderboardDataV2& league = OwnLeague();
    league.InitValueOfflineIfNeeded();
    // Comes from the id alone, so the board of an event has the same rivals each time it is made.
    const auto seed = static_cast<uint32_t>(SeedHash(event.eventId));
    const DateTime begin = BeginOf(event).Date();
    WSEventLeaderboardResponse board;
    // The npcs are used again from the first when there are fewer than 50. Without any, the board
    // holds just the player.
    for (int place = 1; place <= rivals && !league.npcs.empty(); ++place) {
        const auto npc = league.npcs[static_cast<size_t>(place - 1) % league.npcs.size()];
        WSLeaderBoardItem& player = board.leaderboard.emplace_back(*npc);
        // Steps of 7 keep the numbers from following the places: with seed 0, place 1 is NPC2008
        // and place 8 is NPC2007.
        player.playerId = player.name =
            "NPC" + std::to_string(2001 + (seed + static_cast<uint32_t>(place) * 7) % rivals);
        const double best = BestOf(written, place, event.flown.shipLevel);
        // Steps of 1000 leave room for the number of the day that ScoreOnDay adds, so that two
        // places don't share a seed within an event shorter than 1000 days.
        const uint64_t own = seed + uint64_t{1000} * static_cast<uint64_t>(place);
        if (!event.CountsDaily()) {
            Random pace(own);
            const double days = (EndOf(event) - BeginOf(event)).TotalDays();
            player.score = ScoreAt(best, (now - BeginOf(event)).TotalDays() / days, pace);
        } else if (which == EventBoards::Board::OfEvent) {
            player.score = ScoreOnDay(best, now.Date(), now, own);
        } else {
            player.score = 0;
            // The best of all days so far; days that are over count in full, since ScoreAt clamps
            // the time passed to 1.
            for (DateTime day = begin; day <= now; day = day + TimeSpan::Days(1))
                player.score = std::max(player.score, ScoreOnDay(best, day, now, own));
        }
    }
    WSLeaderBoardItem& me = board.leaderboard.emplace_back(*GenerateLeaderboardItemOfCurrentUser());
    const bool isOfDay = event.CountsDaily() && which == EventBoards::Board::OfEvent;
    // bestOfDay belongs to flown.day, so once a later day has begun the player stands at 0 on the
    // board of the day until the next flight.
    me.score = !isOfDay ? event.flown.best : now.Date() > event.flown.day ? 0 : event.flown.bestOfDay;
    if (const auto* tour = dynamic_cast<const TourDeSkyDungeon*>(&event))
        for (WSLeaderBoardItem& player : board.leaderboard) FlyWith(*tour, player);
    return board;
}

// ---- what they win

EventStanding StandingAt(const WrittenScoreEvent& written, const DungeonEventData& event,
                         EventBoards::Board which, DateTime now) {
    WSEventLeaderboardResponse board = BoardAt(written, event, which, now);
    board.PreprocessData();
    return EventBoards::StandingOn(board);
}

constexpr TimeSpan moment{TimeSpan::second};

// Sends the prizes for flown.day and clears bestOfDay, so a second call finds nothing to pay. It
// reads flown.day, so callers have to call it before they move that on.
void PayDay(DungeonEventData& event) {
    const WrittenScoreEvent* written = WrittenOf(event.eventId);
    if (!written || !event.CountsDaily() || event.flown.bestOfDay == 0 || event.flown.isTold) return;
    // The last second of that day. At midnight itself BoardAt would already be on the next day and
    // give the player 0.
    const DateTime night = event.flown.day + TimeSpan::Days(1) - moment;
    const EventStanding me = StandingAt(*written, event, EventBoards::Board::OfEvent, night);
    const auto& prizes = TourTheSkyDailyPrizeInfo::Instance().prizes;
    if (const int won = FindPrize(prizes, me, me.Share()); won >= 0)
        for (const StackableItemData& reward : prizes[static_cast<size_t>(won)].rewards)
            SendOneByOne({reward.infoId, reward.quantity}, MailDetail::MailType::Event);
    if (me.rank <= 10)
        ProgressReports::Current().onAchievementValue(AchievementValueType::Top10TourTheSky, 1);
    event.flown.bestOfDay = 0;
    DataManager::MarkChanged();
}

WSEventResult ResultOf(const WrittenScoreEvent& written, const DungeonEventData& event) {
    // A second before the end still lies on the last day, so an event that ends at midnight gets
    // no further day in BoardAt's loop.
    WSEventLeaderboardResponse board =
        BoardAt(written, event, EventBoards::Board::OfAllDays, EndOf(event) - moment);
    board.PreprocessData();
    const EventStanding standing = EventBoards::StandingOn(board);
    WSEventResult result;
    result.eventId = event.eventId;
    result.eventType = event.myType;
    result.name = IEventInfo::Of(event.myType, written.elementalLand)->MyName();
    const auto& best = board.leaderboard;
    // The board may hold the player alone, so fewer than three are possible.
    result.top3 = {best.begin(), best.begin() + std::min<ptrdiff_t>(std::ssize(best), 3)};
    // Relies on BoardAt, which puts the player on every board; without that there would be nothing
    // to dereference.
    result.me = *std::ranges::find_if(board.leaderboard, &WSLeaderBoardItem::IsMe);
    result.rankMe = standing.rank;
    if (const int won = FindPrize(Written().prizes, standing, standing.Percent()); won >= 0) {
        result.prizeInfo = Written().prizes[static_cast<size_t>(won)];
        result.prize = result.prizeInfo->prize;
    }
    return result;
}

}  // namespace

// A day that the clock has gone back to is none: what is flown then counts for the later one.
static void CountOn(DateTime day, DungeonEventData& event, int score) {
    ScoreOfPlayer& flown = event.flown;
    // The old day is paid while flown still describes it. PayDay returns early for events without
    // daily prizes, so bestOfDay is cleared here as well.
    if (day > flown.day) {
        PayDay(event);
        flown.day = day;
        flown.bestOfDay = 0;
    }
    flown.best = std::max(flown.best, score);
    flown.bestOfDay = std::max(flown.bestOfDay, score);
    flown.unfinished = 0;
    DataManager::MarkChanged();
}

// ---- which one is on

std::vector<std::shared_ptr<DungeonEventData>> ScoreEvents::OfTheWeek(
    const std::vector<std::shared_ptr<DungeonEventData>>& before) {
    for (const auto& event : before)
        if (WrittenOf(event->eventId)) {
            // A flight that was left in the middle counts for the day it began, not for today, and
            // before the deeds are written down.
            if (event->flown.unfinished > 0)
                CountOn(event->flown.began.Date(), *event, event->flown.unfinished);
            DungeonEventData record = *event;
            record.jsonData.clear();  // that is told again with it
            LiveEvents::Keep(record, ToJson(record));
        }
    const auto& events = Written().events;
    if (events.empty()) return {};
    const DateTime monday = DateTimeHelper::MondayOf(ServerDay::TimeThere().Date());
    // The 6000 keeps the number positive for Mondays before 5 January 2026, where the cast would
    // go wrong. With 4 events, 19 January 2026 is week 6002, and 6002 % 4 = 2 picks the third.
    const auto week = static_cast<size_t>((monday - DateTime(2026, 1, 5)).TotalDays() / 7 + 6000);
    const WrittenScoreEvent& written = events[week % events.size()];
    const std::string eventId = written.name + Format(" {0:yyyy-MM-dd}", monday);
    const auto event = Make(written, eventId, monday + TimeSpan::Days(written.firstDay - 1));
    // Pays for the last day flown as soon as a later one has come, without waiting for another
    // flight.
    if (ServerDay::TimeThere().Date() > event->flown.day) PayDay(*event);
    return {event};
}

std::vector<std::shared_ptr<DungeonEventData>> ScoreEvents::AllFromNowOn() {
    std::vector<std::shared_ptr<DungeonEventData>> events;
    for (const WrittenScoreEvent& written : Written().events)
        events.push_back(Make(written, written.name + " now", ServerDay::TimeThere()));
    return events;
}

// ---- what a service would answer

WSReply<WSEventLeaderboardResponse> ScoreEvents::BoardOf(const DungeonEventData& event,
                                                         EventBoards::Board which) {
    const WrittenScoreEvent* written = WrittenOf(event.eventId);
    if (!written) return {};
    // Once the event is over, its board stands still at the last second.
    return BoardAt(*written, event, which, std::min(ServerDay::TimeThere(), EndOf(event) - moment));
}

WSReply<WSDungeonEventPrizeResponse> ScoreEvents::PrizesOf(const DungeonEventData& event) {
    if (!WrittenOf(event.eventId)) return {};
    return WSDungeonEventPrizeResponse{.prizeBoard = Written().prizes};
}

WSReply<WSStartGameResponse> ScoreEvents::StartGame(const DungeonEventData& event) {
    if (!WrittenOf(event.eventId)) return {};
    return WSStartGameResponse{.gameId = event.eventId};
}

// ---- what the player has done

void ScoreEvents::Count(DungeonEventData& event, int score) {
    CountOn(ServerDay::TimeThere().Date(), event, score);
}

void ScoreEvents::KeepUnfinished(int score) {
    const auto& event = DataManager::Instance().currentDungeonEventData;
    if (!event || !event->Counts()) return;
    // Replaces the score kept before rather than adding to it; CountOn sets it back to 0 when a
    // flight is counted.
    event->flown.unfinished = score;
    DataManager::MarkChanged();
}

std::optional<WSEventResult> ScoreEvents::TakeResult() {
    const auto& present = DataManager::Instance().listDungeonEventData;
    for (PastEvent& past : DataManager::Instance().pastEvents) {
        const WrittenScoreEvent* written = WrittenOf(past.eventId);
        // An event that is still in the present list isn't told yet, even if its time is up.
        if (!written || std::ranges::count(present, past.eventId, &DungeonEventData::eventId)) continue;
        auto event = FromJson<DungeonEventData>(past.deeds);
        if (event.flown.isTold || event.flown.best == 0 || event.IsStillActive()) continue;
        // The last day flown may not be paid yet. This has to come before isTold is set, since
        // PayDay does nothing for an event that is told.
        PayDay(event);
        WSEventResult result = ResultOf(*written, event);
        if (result.prizeInfo)
            for (const WSRewardData& reward : result.prizeInfo->rewards)
                SendOneByOne(reward, MailDetail::MailType::Event);
        if (event.myType == IEventData::Type::DungeonEvent_00 && result.rankMe <= 10)
            ProgressReports::Current().onAchievementValue(AchievementValueType::Top10FireFlies, 1);
        // Written back into the past event and saved before returning, so the next call passes
        // over it. Each call tells of one event, and further ones wait for further calls.
        event.flown.isTold = true;
        past.deeds = ToJson(event);
        DataManager::Save();
        return result;
    }
    return {};
}

}  // namespace game
