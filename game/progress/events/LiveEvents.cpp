/*
 * Turns the events received into records in the save, then sorts those records into the lists that
 * the game reads. InitEventData drops what isn't on, lets Take update or replace the record of
 * each event, drops again and fills the lists. InRemoteConfig makes the same kind of input out of
 * remote values. Records live on between calls, while the lists are built anew, so they are only
 * as fresh as the last InitEventData.
 */
#include "game/progress/events/LiveEvents.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/catalogue/remote/EventConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/progress/events/EventsInGame.h"
#include "game/progress/events/MetaEvents.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"

namespace game {

using enum IEventData::Type;

// Of these kinds the save has one record each.
template <class Call>
static void ForEachKind(Call&& call) {
    // Apart from the stage piggy banks, a kind without a line here is neither kept, removed nor
    // listed. The records differ in type, so call must be generic or take the base.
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

void LiveEvents::CheckAndRemoveInactiveEvent() {
    ForEachKind([](IEventData::Type, auto& record) {
        if (record && !record->IsOn()) record = nullptr;
    });
    std::erase_if(DataManager::Instance().stagePiggyBanks, [](const auto& bank) { return !bank->IsOn(); });
}

// ---- one event after the other

// True when it is another event than the one that was there. That one stays when this can't be read.
template <class Record>
static bool Take(const WSEventData& event, std::shared_ptr<Record>& kept) {
    const bool isKnown = kept && kept->eventId == event.eventId;
    // Works on a copy, so an InitData that throws leaves the kept record as it was. The same id
    // starts from the player's record, another id from an empty one.
    Record next = isKnown ? *kept : Record();
    next.InitData(event);
    if (isKnown)
        *kept = std::move(next);  // screens may hold it
    else
        kept = std::make_shared<Record>(std::move(next));
    return !isKnown;
}

static void Take(const WSEventData& event) {
    DataManager& save = DataManager::Instance();
    if (event.eventType >= MetaEvent_PiggyBankStage_1 && event.eventType <= MetaEvent_PiggyBankStage_3) {
        auto& banks = save.stagePiggyBanks;
        // A known bank is updated in place, through the pointer that the list shares, so Take
        // returns false and the list needs no change. A new id swaps the pointer, or adds one.
        const auto before = LiveEvents::GetMetaPiggyBankStage(event.eventType);
        auto bank = before;
        if (!Take(event, bank)) return;
        if (before)
            std::ranges::replace(banks, before, bank);
        else
            banks.push_back(bank);
    }
    ForEachKind([&event, &save](IEventData::Type type, auto& kept) {
        // The order counts: Take runs for the matching kind alone, and only a new MetaEvent_20
        // gets past the last test to set the player's piggy bank back to its start.
        if (type != event.eventType || !Take(event, kept) || type != MetaEvent_20) return;
        save.playerData->piggyLevelIndex = 0;
        save.playerData->listPiggySpent.clear();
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
    save.listDungeonEventData = {TowerOfTrials::Current()};
    // With nothing received the event lists cleared above stay empty, though the records in the
    // save remain.
    if (events.empty()) return;

    // Each is guarded by itself, so one bad date doesn't keep the others out.
    for (const WSEventData& event : events)
        Guarded("reading the event " + event.eventId, [&event] { Take(event); });
    // What has just come in may not be on either, and must go before the lists are filled.
    CheckAndRemoveInactiveEvent();
    ForEachKind([&save](IEventData::Type type, const std::shared_ptr<IEventData>& record) {
        // What has to do with money is shown by itself.
        if (!record || type == MetaEvent_20 || type == MetaEvent_DoubleFirstBuyDiamond) return;
        save.listGlobalEventData.push_back(record);
        (type == EventInGame_04 ? save.listEventInGameData : save.listMetaEventData).push_back(record);
    });
}

std::shared_ptr<IEventData> LiveEvents::GetAvailableMetaEventWithType(IEventData::Type type) {
    // InitEventData keeps EventInGame_04, MetaEvent_20 and MetaEvent_DoubleFirstBuyDiamond out of
    // this list, so asking for them gives null.
    for (const auto& event : DataManager::Instance().listMetaEventData)
        if (event->myType == type) return event->IsStillActive() ? event : nullptr;
    return nullptr;
}

std::shared_ptr<StagePiggyBank> LiveEvents::GetMetaPiggyBankStage(IEventData::Type type) {
    for (const auto& bank : DataManager::Instance().stagePiggyBanks)
        if (bank->myType == type) return bank;
    return nullptr;
}

// ---- what the remote values say

std::vector<WSEventData> LiveEvents::InRemoteConfig() {
    const auto& config = RemoteConfig::Get<EventConfig>();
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
    for (const auto& [type, value] : values)
        if (!value.empty() && !Guarded("reading the remote value of an event", [&] {
                // Parsed just for the id and the times; the whole text goes along as data and is
                // read again by InitData. An empty value never gets here and leaves the saved
                // record alone.
                const JsonValue json = JsonValue::Parse(value);
                events.push_back({type, json.TextOr("eventId"), value, json.TextOr("timeExpire"),
                                  json.TextOr("timeStart")});
            }))
            ForEachKind([broken = type](IEventData::Type type, auto& kept) {
                // A value that failed adds no event, so the saved record would go on with its old
                // contents; for these three kinds it is dropped.
                const bool changesEggs = type == MetaEvent_06 || type == MetaEvent_21 || type == MetaEvent_22;
                if (type == broken && changesEggs) kept = nullptr;  // nobody buys what may not be in them
            });
    return events;
}

}  // namespace game
