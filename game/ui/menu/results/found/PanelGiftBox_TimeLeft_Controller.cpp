/*
 * Shows a running countdown that is refreshed each second.
 */
#include "game/ui/menu/results/found/PanelGiftBox_TimeLeft_Controller.h"

#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "game/core/DateTimeHelper.h"
#include "game/ui/widgets/clocks/ClockController.h"

namespace game {

DESCRIBE(PanelGiftBox_TimeLeft_Controller) { AUTHORED(txtTimeLeft, clock); }

void PanelGiftBox_TimeLeft_Controller::Show(int seconds) {
    GetObject().SetActive(true);
    // An earlier countdown has to stop first, or two would write to the same label in turn.
    StopRoutines();
    StartRoutine(CountDown(seconds));
}

Routine PanelGiftBox_TimeLeft_Controller::CountDown(int seconds) {
    // The time left is taken from a fixed end, so late wake-ups don't add up; with 0 seconds or
    // fewer the text is not touched.
    const DateTime next = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds);
    for (TimeSpan left; (left = next - DateTimeHelper::GetTimeNow()) > TimeSpan();) {
        txtTimeLeft->SetText(Format("{0:hh\\:mm\\:ss}", left));
        if (clock) clock->Tick();
        co_await RealSeconds(1);
    }
}

}  // namespace game
