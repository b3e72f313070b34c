#pragma once
// How live events are presented. Their texts follow from the kind of the event: "Events/MetaEvent_04_Name".
// The table is assets/tables/progress/events.json.

#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Template.h"
#include "game/core/Table.h"
#include "game/player/progress/events/DungeonEventData.h"

namespace game {

struct IEventInfo {
    IEventData::Type eventType{};
    const Picture* eventListRowBg = nullptr;  // its balloon, or what is behind its row in a list
    const Picture* emblem = nullptr;          // on that balloon
    const Picture* landed = nullptr;          // the same balloon from nearby
    TemplateRef eventDetailPrefab;            // what is seen of it once it has landed
    int diamondCost = 0, limitMax = 0;        // of an egg that only this event sells, and how many there are
    ElementLandDungeon::ElementLand land{};   // each one looks different,
    std::string name;                         // and has a name: its term. Others are called after their kind.
    FIELDS(IEventInfo, eventType, eventListRowBg, emblem, landed, eventDetailPrefab, diamondCost, limitMax,
           land, name)

    // Some have places for what the event brings: discounts, or how many times as much.
    std::string MyName() const;
    std::string MyDescription() const;
    std::string MySlogan() const;

    // Null for one that nobody is told about.
    static const IEventInfo* Of(IEventData::Type type, ElementLandDungeon::ElementLand land = {});
    static const IEventInfo* Of(const IEventData& event);
};

struct EventInfoList {
    std::vector<IEventInfo> events;
    FIELDS(EventInfoList, events)
};

}  // namespace game
