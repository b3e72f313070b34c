/*
 * Fills an event's record from what the service tells, with its times turned into UTC, and
 * compares these with the current time.
 */
#include "game/player/progress/events/IEventData.h"

#include <stdexcept>

#include "engine/base/Json.h"
#include "game/core/DateTimeHelper.h"

namespace game {

static DateTime ToUtc(std::string_view text) {
    const bool isUtc = text.ends_with('Z');
    DateTime date;
    if (!ValueText<DateTime>::FromText(date, text.substr(0, text.size() - isUtc)))
        throw std::runtime_error("\"" + std::string(text) + "\" is no date");
    // Without a Z the text is local time: 12:00 with a zone of two hours becomes 10:00.
    return isUtc ? date : date - Clock::Zone();
}

bool IEventData::HasStarted() const { return timeToActive <= DateTimeHelper::UtcNow(); }
bool IEventData::IsStillActive() const { return timeToInActive > DateTimeHelper::UtcNow(); }

void IEventData::InitData(const WSEventData& event) {
    myType = event.eventType;
    jsonData = event.data;
    // Read before the ID and times are set, so those of the message win over members of the same
    // name in the JSON.
    if (!jsonData.empty()) InitDataFromJsonString();
    eventId = event.eventId;
    if (!event.timeExpire.empty()) timeToInActive = ToUtc(timeExpire = event.timeExpire);
    if (!event.timeStart.empty()) timeToActive = ToUtc(timeStart = event.timeStart);
}

// RuntimeType is virtual, so the members of the derived record are filled too.
void IEventData::InitDataFromJsonString() { ReadJson(JsonValue::Parse(jsonData), RuntimeType(), this); }

}  // namespace game
