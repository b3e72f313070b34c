/*
 * Fills an event record from a WSEventData: the JSON goes into the fields of the record's actual
 * type, the id and times follow.
 */
#include "game/progress/events/IEventData.h"

#include <stdexcept>

#include "engine/base/Json.h"

namespace game {

// By the device's clock, as the event's times are.
static DateTime ToLocal(std::string_view text) {
    // A trailing Z marks UTC: it is cut off before parsing, and the zone's offset is added after.
    const bool isUtc = text.ends_with('Z');
    DateTime date;
    if (!ValueText<DateTime>::FromText(date, text.substr(0, text.size() - isUtc)))
        throw std::runtime_error("\"" + std::string(text) + "\" is no date");
    return isUtc ? date + Clock::Zone() : date;
}

void IEventData::InitData(const WSEventData& event) {
    myType = event.eventType;
    jsonData = event.data;
    // Comes before the id and the times, so that those of the event win over any in the JSON. An
    // empty time leaves what is there.
    if (!jsonData.empty()) InitDataFromJsonString();
    eventId = event.eventId;
    if (!event.timeExpire.empty()) timeToInActive = ToLocal(timeExpire = event.timeExpire);
    if (!event.timeStart.empty()) timeToActive = ToLocal(timeStart = event.timeStart);
}

void IEventData::InitDataFromJsonString() { ReadJson(JsonValue::Parse(jsonData), RuntimeType(), this); }

}  // namespace game
