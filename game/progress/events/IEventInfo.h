#pragma once
// How live events are presented. Their texts follow from the kind of the event: "Events/MetaEvent_04_Name".
// The table is assets/tables/progress/events.json.

#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "game/core/Table.h"
#include "game/progress/events/IEventData.h"

namespace game {

struct IEventInfo {
    IEventData::Type eventType{};
    const Picture* eventListRowBg = nullptr;  // behind its row in the list of events
    FIELDS(IEventInfo, eventType, eventListRowBg)

    // Some have places for what the event brings: discounts, or how many times as much.
    std::string MyName() const;
    std::string MyDescription() const;
    std::string MySlogan() const;

    static const IEventInfo* Of(IEventData::Type type);  // null for one that nobody is told about
};

struct EventInfoList {
    std::vector<IEventInfo> events;
    FIELDS(EventInfoList, events)
};

}  // namespace game
