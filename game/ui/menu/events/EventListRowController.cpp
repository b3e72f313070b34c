/*
 * Fills one row from an event: the two pictures come straight from the event's IEventInfo, while
 * the name and the last day are worded by NameOfEvent and LastDayOfEvent.
 */
#include "game/ui/menu/events/EventListRowController.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/player/progress/events/IEventInfo.h"
#include "game/ui/menu/events/EventWords.h"

namespace game {

DESCRIBE(EventListRowController) { AUTHORED(imgBackground, emblem, txtName, txtTime); }

void EventListRowController::SetData(const IEventData& event) {
    const IEventInfo& info = *IEventInfo::Of(event);
    imgBackground->Show(info.eventListRowBg);
    emblem->Show(info.emblem);
    txtName->SetText(NameOfEvent(event));
    txtTime->SetText(LastDayOfEvent(event));
}

}  // namespace game
