/*
 * Finds the table row that says how an event is presented, and makes texts out of terms that
 * follow from that row. The check that is given with the table goes through the rows and logs
 * those that lack a picture they need.
 */
#include "game/player/progress/events/IEventInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"

namespace game {

// Only the name can be set by the row, and then it is the whole term. Description and slogan still
// follow from the kind, so rows of one kind share them.
static std::string TermOf(const IEventInfo& event, std::string_view what) {
    if (what == "Name" && !event.name.empty()) return event.name;
    return "Events/" + NameOf(event.eventType) + "_" + std::string(what);
}

static const TablesAt<EventInfoList> table("progress/events", [](const EventInfoList& list) {
    for (const IEventInfo& event : list.events) {
        CheckTerms({TermOf(event, "Name"), TermOf(event, "Description"), TermOf(event, "Slogan")});
        // The nearby balloon is needed only where there is something to see after landing.
        const bool hasBalloon = event.landed || !event.eventDetailPrefab;
        if (!event.eventListRowBg || !hasBalloon)
            LogError("assets/tables/progress/events.json: " + NameOf(event.eventType) + " has no " +
                     (hasBalloon ? "eventListRowBg" : "landed"));
    }
});

std::string IEventInfo::MyName() const { return Texts::Of(TermOf(*this, "Name")); }
std::string IEventInfo::MyDescription() const { return Texts::Of(TermOf(*this, "Description")); }
std::string IEventInfo::MySlogan() const { return Texts::Of(TermOf(*this, "Slogan")); }

const IEventInfo* IEventInfo::Of(IEventData::Type type, ElementLandDungeon::ElementLand land) {
    const auto& events = Table<EventInfoList>("progress/events").events;
    const auto found = std::ranges::find_if(
        events, [&](const IEventInfo& event) { return event.eventType == type && event.land == land; });
    return found == events.end() ? nullptr : &*found;
}

const IEventInfo* IEventInfo::Of(const IEventData& event) {
    const auto* land = dynamic_cast<const ElementLandDungeon*>(&event);
    // Other events look for the default land, which is also what a row without a land has.
    return Of(event.myType, land ? land->elementalLand : ElementLandDungeon::ElementLand());
}

}  // namespace game
