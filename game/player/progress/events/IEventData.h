#pragma once
// A live event: what is different for some days, as the service set it, and how far the player is in it. Each
// kind has its record; the save keeps one of each, and lists of those that run. LiveEvents makes them.

#include <memory>
#include <string>

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

struct WSEventData;

struct WSEventMetaDataBase {
    FIELDS(WSEventMetaDataBase)
};

struct IEventData {
    enum class Type : int32_t {
        Unknown,
        MetaEvent_00,
        MetaEvent_01,
        MetaEvent_02,
        MetaEvent_03,
        MetaEvent_04,
        MetaEvent_05,
        MetaEvent_06,
        MetaEvent_07,
        MetaEvent_08,
        MetaEvent_09,
        MetaEvent_10,
        MetaEvent_11,
        MetaEvent_12,
        MetaEvent_13,
        MetaEvent_14,
        MetaEvent_15,
        MetaEvent_16,
        MetaEvent_17,
        MetaEvent_18,
        MetaEvent_19,
        MetaEvent_20,
        MetaEvent_21,
        MetaEvent_22,
        MetaEvent_PiggyBankStage_1,
        MetaEvent_PiggyBankStage_2,
        MetaEvent_PiggyBankStage_3,
        MetaEvent_DoubleFirstBuyDiamond,
        EventInGame_00 = 101,
        EventInGame_01,
        EventInGame_02,
        EventInGame_03,
        EventInGame_04,
        EventInGame_05,
        EventInGame_06,
        EventInGame_07,
        EventInGame_08,
        EventInGame_09,
        EventInGame_10,
        EventInGame_11,
        DungeonEvent_00 = 201,
        DungeonEvent_01,
        DungeonEvent_02,
        DungeonEvent_03,
        DungeonEvent_04,
    };
    MEMBER_ENUM_NAMES(Type, Unknown, MetaEvent_00, MetaEvent_01, MetaEvent_02, MetaEvent_03, MetaEvent_04,
                      MetaEvent_05, MetaEvent_06, MetaEvent_07, MetaEvent_08, MetaEvent_09, MetaEvent_10,
                      MetaEvent_11, MetaEvent_12, MetaEvent_13, MetaEvent_14, MetaEvent_15, MetaEvent_16,
                      MetaEvent_17, MetaEvent_18, MetaEvent_19, MetaEvent_20, MetaEvent_21, MetaEvent_22,
                      MetaEvent_PiggyBankStage_1, MetaEvent_PiggyBankStage_2, MetaEvent_PiggyBankStage_3,
                      MetaEvent_DoubleFirstBuyDiamond, EventInGame_00, EventInGame_01, EventInGame_02,
                      EventInGame_03, EventInGame_04, EventInGame_05, EventInGame_06, EventInGame_07,
                      EventInGame_08, EventInGame_09, EventInGame_10, EventInGame_11, DungeonEvent_00,
                      DungeonEvent_01, DungeonEvent_02, DungeonEvent_03, DungeonEvent_04)

    Type myType{};
    std::shared_ptr<WSEventMetaDataBase> eventDetail;  // of kinds without a record of their own
    std::string timeExpire, jsonData;                  // as they came
    DateTime timeToInActive, timeToActive;             // in UTC
    std::string eventId;                               // another one: the event begins anew
    std::string timeStart;
    FIELDS(IEventData, myType, eventDetail, Key(timeExpire, "_timeExpire"), Key(jsonData, "_jSonData"),
           timeToInActive, timeToActive, eventId, Key(timeStart, "_timeStart"))
    RUNTIME_TYPE(IEventData)

    virtual ~IEventData() = default;
    // By the clock that days and the league go by, which nobody turns.
    virtual bool HasStarted() const;
    virtual bool IsStillActive() const;
    bool IsOn() const { return HasStarted() && IsStillActive(); }

    // As the service tells it, for the first time or again: what the player has done in it stays. Throws when
    // it can't be read.
    virtual void InitData(const WSEventData& event);
    virtual void ValidateData() {}

  protected:
    // Members take the values that the JSON has under their names. Kinds whose JSON says it in another way
    // read that themselves.
    virtual void InitDataFromJsonString();
};

// One that has left its place in the save, with all that the player has done in it. The clock may have been
// wrong, or another event told for a while: when it is told again, it goes on.
struct PastEvent {
    IEventData::Type type{};
    std::string eventId, deeds;  // its record as JSON
    DateTime end;                // in UTC
    FIELDS(PastEvent, type, eventId, deeds, end)
};

// An event as the service tells it.
struct WSEventData {
    IEventData::Type eventType{};
    std::string eventId;
    std::string data;                   // what is special about its kind, as JSON
    std::string timeExpire, timeStart;  // "2026-06-15T12:00:00Z", or without the Z by the device's clock
    FIELDS(WSEventData, eventType, eventId, data, timeExpire, timeStart)
};

}  // namespace game
