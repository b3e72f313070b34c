/*
 * Holds the event and fills in what all event views share: name, description, dates, countdown and
 * pictures. Derived views call InitData here first, then read the event through Data. When the
 * countdown ends, over passes it on to whoever shows the view.
 */
#include "game/ui/menu/events/EventDetailController.h"

#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/core/TimeInWords.h"
#include "game/player/progress/events/IEventInfo.h"
#include "game/ui/menu/events/EventWords.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(EventDetailController) {
    AUTHORED(txtEventName, txtDescription, txtStartOn, txtEndOn, timeLeft, envelope, emblems);
}

void EventDetailController::OnCreated() {
    timeLeft->over.Add(this, [this] { over(); });
}

// Events know their days by the device's clock, countdowns run by that of the game.
void EventDetailController::InitData(std::shared_ptr<IEventData> event) {
    eventData = std::move(event);
    txtEventName->SetText(NameOfEvent(*eventData));
    txtDescription->SetText(DescriptionOfEvent(*eventData));
    txtStartOn->SetText(Texts::Fill("Events/From", MomentInWords(eventData->timeToActive + Clock::Zone())));
    txtEndOn->SetText(Texts::Fill("Events/Until", MomentInWords(LastMomentOfEvent(*eventData))));
    timeLeft->CountTo(EndOfEvent(*eventData));
    // Taken without a check: EventListController lands only events for which this information
    // exists.
    const IEventInfo& info = *IEventInfo::Of(*eventData);
    envelope->Show(info.landed);
    for (const auto& emblem : emblems) emblem->Show(info.emblem);
}

}  // namespace game
