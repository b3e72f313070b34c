/*
 * Turns what is told of live events into records in the save. Told or InRemoteConfig gives the
 * descriptions, InitEventData goes through them, and Take decides whether one updates the record
 * that is there, brings back an earlier one or begins anew. A record that has to leave its place
 * goes through PutAside, which writes down what the player did, so that Take finds it again by
 * kind and id. The state is in DataManager and the player's profile.
 */
#include "game/player/progress/events/LiveEvents.h"

#include <algorithm>
#include <tuple>
#include <type_traits>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/catalogue/remote/EventConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

using enum IEventData::Type;

// Of these kinds the save has one record each.
template <class Call>
static void ForEachKind(Call&& call) {
    // Each call gets the save's own pointer with its concrete type, so the callee can replace the
    // record, and overloads and constexpr checks by type work. The piggy banks for stages are not
    // among these: they are in a list.
    DataManager& save = DataManager::Instance();
    call(EventInGame_04, save.lettersEvent);
    call(MetaEvent_04, save.eggPointsEvent);
    call(MetaEvent_05, save.lowerPricesEvent);
    call(MetaEvent_06, save.eggContentsEvent);
    call(MetaEvent_18, save.moreDiamondsEvent);
    call(MetaEvent_19, save.moreGoldEvent);
    call(MetaEvent_20, save.piggyBankEvent);
    call(MetaEvent_21, save.petEggEvent);
    call(MetaEvent_22, save.equipmentEggEvent);
    call(MetaEvent_DoubleFirstBuyDiamond, save.firstDiamondsEvent);
}

// ---- those that are not on

constexpr size_t mostPastEvents = 60;  // more than a quarter of a year has

// The limit is applied after adding, so the new one may itself be dropped: with 60 kept and a 61st
// that ended before all of them, it is the 61st that goes.
void LiveEvents::Keep(const IEventData& event, std::string deeds) {
    auto& all = DataManager::Instance().pastEvents;
    std::erase_if(all, [&event](const PastEvent& one) {
        return one.type == event.myType && one.eventId == event.eventId;
    });
    all.push_back({event.myType, event.eventId, std::move(deeds), event.timeToInActive});
    if (all.size() > mostPastEvents) all.erase(std::ranges::min_element(all, {}, &PastEvent::end));
}

// Below 60 nothing needs to have been dropped, so nothing counts as forgotten. The check of the
// size also keeps min away from an empty list.
bool LiveEvents::IsForgotten(DateTime end) {
    const auto& all = DataManager::Instance().pastEvents;
    return all.size() >= mostPastEvents && end <= std::ranges::min(all, {}, &PastEvent::end).end;
}

// Some only change prices and chances: the player has nothing in them.
template <class Record>
static constexpr bool hasDeeds =
    !std::is_same_v<Record, LowerPricesEvent> && !std::is_same_v<Record, EggContentsEvent> &&
    !std::is_same_v<Record, MoreDiamondsEvent> && !std::is_same_v<Record, MoreGoldEvent>;

// These are references into the profile: reading the tuple takes the bank out, assigning to it
// puts another one in.
static std::tuple<int&, std::vector<PiggySpentTracker>&> InBank() {
    PlayerData& player = *DataManager::Instance().playerData;
    return std::tie(player.piggyLevelIndex, player.listPiggySpent);
}

// Empties the place of a record. The deeds are written from a copy, as others may still hold the
// record itself. Kinds without deeds are just dropped.
template <class Record>
static void PutAside(std::shared_ptr<Record>& kept) {
    if (!kept) return;
    if constexpr (hasDeeds<Record>) {
        Record record = *kept;
        record.jsonData.clear();  // that is told again with it
        if constexpr (std::is_same_v<Record, PiggyBankEvent>)
            std::tie(record.levelIndex, record.spent) = InBank();
        LiveEvents::Keep(record, ToJson(record));
    }
    kept = nullptr;
}

void LiveEvents::CheckAndRemoveInactiveEvent() {
    ForEachKind([](IEventData::Type, auto& record) {
        if (record && !record->IsOn()) PutAside(record);
    });
}

// ---- one event after the other

// The one that was there stays when this can't be read, and until this one is on.
template <class Record>
static void Take(const WSEventData& event, std::shared_ptr<Record>& kept) {
    // The same event again: it is read into a copy, so an exception leaves before the assignment
    // and the record stays whole. Whether it is still on is not asked here; InitEventData does
    // that afterwards.
    if (kept && kept->eventId == event.eventId) {
        Record next = *kept;
        next.InitData(event);
        *kept = std::move(next);  // screens may hold it
        return;
    }
    const auto& past = DataManager::Instance().pastEvents;
    const auto before = std::ranges::find_if(past, [&event](const PastEvent& one) {
        return one.type == event.eventType && one.eventId == event.eventId;
    });
    const bool isNew = before == past.end();
    // Deeds from before are loaded first, and the event as it is told now is read on top of them.
    Record next = isNew ? Record() : FromJson<Record>(before->deeds);
    next.InitData(event);
    // One that was found among the past events is known, however old it is. Only for an unknown
    // one does the age matter: it may have been dropped from a full list, and would otherwise
    // begin anew with nothing done.
    if (!next.IsOn() || (isNew && LiveEvents::IsForgotten(next.timeToInActive))) return;
    // This has to come before the profile gets the new bank, since it copies the old bank's level
    // and contents from there. It may also change the list of past events, so "before" must not be
    // used from here on.
    PutAside(kept);
    kept = std::make_shared<Record>(std::move(next));
    if constexpr (std::is_same_v<Record, PiggyBankEvent>) InBank() = std::tie(kept->levelIndex, kept->spent);
}

static void Take(const WSEventData& event) {
    DataManager& save = DataManager::Instance();
    // This relies on the three stages standing next to each other in the enum.
    if (event.eventType >= MetaEvent_PiggyBankStage_1 && event.eventType <= MetaEvent_PiggyBankStage_3) {
        auto& banks = save.stagePiggyBanks;
        const auto before = LiveEvents::GetMetaPiggyBankStage(event.eventType);
        // Take may point "bank" at a new record, while "before" still finds the old one's place in
        // the list.
        auto bank = before;
        Take(event, bank);
        if (before)
            std::ranges::replace(banks, before, bank);
        else if (bank)
            banks.push_back(bank);
    }
    ForEachKind([&event](IEventData::Type type, auto& kept) {
        if (type == event.eventType) Take(event, kept);
    });
}

void LiveEvents::InitEventData(const std::vector<WSEventData>& events) {
    CheckAndRemoveInactiveEvent();
    DataManager& save = DataManager::Instance();
    for (const auto& bank : save.stagePiggyBanks) bank->ValidateData();
    save.listGlobalEventData.clear();
    save.listMetaEventData.clear();
    save.listEventInGameData.clear();
    save.eventInGameData = nullptr;
    save.currentDungeonEventData = nullptr;
    // The score events are worked out from the old list, so this must happen before the list is
    // overwritten.
    auto scoreEvents = ScoreEvents::OfTheWeek(save.listDungeonEventData);
    save.listDungeonEventData = std::move(scoreEvents);
    save.listDungeonEventData.push_back(TowerOfTrials::Current());
    // With nothing told the lists stay empty, though records that are on remain in the save.
    if (events.empty()) return;

    for (const WSEventData& event : events)
        Guarded("reading the event " + event.eventId, [&event] { Take(event); });
    // Needed a second time: an update may have moved the end of a record that was on at the first
    // check.
    CheckAndRemoveInactiveEvent();
    ForEachKind([&save](IEventData::Type type, const std::shared_ptr<IEventData>& record) {
        // What has to do with money is shown by itself.
        if (!record || type == MetaEvent_20 || type == MetaEvent_DoubleFirstBuyDiamond) return;
        save.listGlobalEventData.push_back(record);
        (type == EventInGame_04 ? save.listEventInGameData : save.listMetaEventData).push_back(record);
    });
}

std::shared_ptr<StagePiggyBank> LiveEvents::GetMetaPiggyBankStage(IEventData::Type type) {
    for (const auto& bank : DataManager::Instance().stagePiggyBanks)
        if (bank->myType == type) return bank;
    return nullptr;
}

// ---- what the remote values say

static std::vector<WSEventData> Read(const EventConfig& config) {
    // The kind comes from this table, not from the JSON. The strings are only referred to, so the
    // config must outlive the loop.
    const std::pair<IEventData::Type, const std::string&> values[] = {
        {EventInGame_04, config.eventInGame04},
        {MetaEvent_04, config.metaEvent04},
        {MetaEvent_05, config.metaEvent05},
        {MetaEvent_18, config.metaEvent18},
        {MetaEvent_19, config.metaEvent19},
        {MetaEvent_20, config.metaEvent20},
        {MetaEvent_PiggyBankStage_1, config.piggyBankStage1},
        {MetaEvent_PiggyBankStage_2, config.piggyBankStage2},
        {MetaEvent_PiggyBankStage_3, config.piggyBankStage3},
        {MetaEvent_DoubleFirstBuyDiamond, config.doubleFirstBuyDiamond},
        {MetaEvent_06, config.metaEvent06},
        {MetaEvent_21, config.metaEvent21},
        {MetaEvent_22, config.metaEvent22},
    };
    std::vector<WSEventData> events;
    // An empty value is passed over silently. Only one that can't be read gets to the step below.
    for (const auto& [type, value] : values)
        if (!value.empty() && !Guarded("reading the remote value of an event", [&] {
                const JsonValue json = JsonValue::Parse(value);
                events.push_back({type, json.TextOr("eventId"), value, json.TextOr("timeExpire"),
                                  json.TextOr("timeStart")});
            }))
            ForEachKind([broken = type](IEventData::Type type, auto& kept) {
                // Pets and equipment eggs keep their deeds in the past events, so the same id
                // brings them back once its value can be read.
                const bool changesEggs = type == MetaEvent_06 || type == MetaEvent_21 || type == MetaEvent_22;
                if (type == broken && changesEggs) PutAside(kept);  // nobody buys what may not be in them
            });
    return events;
}

std::vector<WSEventData> LiveEvents::InRemoteConfig() { return Read(RemoteConfig::Get<EventConfig>()); }

// ---- where no service speaks

static bool HasCollectedIn(const IEventData&) { return false; }
// The profile is asked, not the record: the contents of the bank in use are there.
static bool HasCollectedIn(const PiggyBankEvent&) {
    return std::ranges::any_of(DataManager::Instance().playerData->listPiggySpent,
                               [](const auto& level) { return level.piggySpent > 0; });
}
static bool HasCollectedIn(const EggPointsEvent& points) { return points.totalPoint > 0; }
static bool HasCollectedIn(const LettersEvent& word) {
    return std::ranges::any_of(word.listGlobalQuantity, [](int held) { return held > 0; });
}

// This also changes the save, as it may put records aside. A kept event that is on but not in the
// list matters in two cases: it is one of the week and the service now speaks, or it came from the
// service, which is now silent.
std::vector<WSEventData> LiveEvents::Told() {
    const std::vector<WSEventData> told = InRemoteConfig(), written = Read(EventsOfTheWeek());
    const bool isSilent = told.empty();
    std::vector<WSEventData> events = isSilent ? written : told;
    ForEachKind([&](IEventData::Type type, auto& kept) {
        if (!kept || !kept->IsOn() || std::ranges::count(events, kept->eventId, &WSEventData::eventId))
            return;
        const bool isWritten = std::ranges::count(written, kept->eventId, &WSEventData::eventId);
        if (!isWritten && !isSilent) return;
        if (!HasCollectedIn(*kept)) {
            // Otherwise it would stay on beside what the service tells, as InitEventData lists
            // every record of these kinds that is on, apart from those about money.
            if (isWritten) PutAside(kept);
            return;
        }
        // The kept event takes the place of any other of its kind. If the service falls silent
        // while the player holds a letter of event A, and the week has B of that kind, B is
        // removed and A is told again from its own JSON. Take then meets the same id and only
        // updates it.
        std::erase_if(events, [type](const WSEventData& event) { return event.eventType == type; });
        events.push_back({type, kept->eventId, kept->jsonData, kept->timeExpire, kept->timeStart});
    });
    return events;
}

}  // namespace game
