#include "game/player/progress/events/IEventInfo.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/core/Index.h"

namespace game {

static std::string TermOf(const IEventInfo& event, const char* what) {
    return "Events/" + NameOf(event.eventType) + "_" + what;
}

static const TablesAt<EventInfoList> table("progress/events", [](const EventInfoList& list) {
    for (const IEventInfo& event : list.events) {
        CheckTerms({TermOf(event, "Name"), TermOf(event, "Description"), TermOf(event, "Slogan")});
        const bool hasBalloon = event.landed || !event.eventDetailPrefab;
        if (!event.eventListRowBg || !hasBalloon)
            LogError("assets/tables/progress/events.json: " + NameOf(event.eventType) + " has no " +
                     (hasBalloon ? "eventListRowBg" : "landed"));
    }
});

std::string IEventInfo::MyName() const { return Texts::Of(TermOf(*this, "Name")); }
std::string IEventInfo::MyDescription() const { return Texts::Of(TermOf(*this, "Description")); }
std::string IEventInfo::MySlogan() const { return Texts::Of(TermOf(*this, "Slogan")); }

const IEventInfo* IEventInfo::Of(IEventData::Type type) {
    static const Index events(Table<EventInfoList>("progress/events").events, &IEventInfo::eventType);
    return events.Find(type);
}

}  // namespace game
