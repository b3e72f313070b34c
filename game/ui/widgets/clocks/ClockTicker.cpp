/*
 * Writes the time left until a moment into a label about once a second, and raises over when none
 * is left. CountTo and Load choose the clock that the moment is measured against and note whether
 * it still lies ahead; only then does OnFrame let the small clock tick and raise over.
 */
#include "game/ui/widgets/clocks/ClockTicker.h"

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/core/DateTimeHelper.h"
#include "game/ui/widgets/clocks/ClockController.h"

namespace game {

DESCRIBE(ClockTicker) { AUTHORED(text, clock); }

void ClockTicker::CountTo(DateTime moment) {
    target = moment;
    mode = Mode::OfGame;
    isCounting = Left() > TimeSpan();
    Show();
}

void ClockTicker::Load(DateTime targetDate) {
    target = targetDate;
    mode = Mode::OfDevice;
    isCounting = Left() > TimeSpan();
    Show();
}

TimeSpan ClockTicker::Left() const {
    return std::max(target - (mode == Mode::OfDevice ? Clock::Local() : DateTimeHelper::GetTimeNow()),
                    TimeSpan());
}

void ClockTicker::OnFrame() {
    untilNext -= FrameTime::realFrame;
    if (untilNext > 0) return;
    Show();
    if (mode == Mode::Idle || !isCounting) return;
    if (clock) clock->Tick();
    if (Left() <= TimeSpan()) {
        // Cleared before the event, so that a handler that calls CountTo keeps the value set for
        // its new moment.
        isCounting = false;
        over();
    }
}

void ClockTicker::Show() {
    untilNext = 1;
    if (mode == Mode::Idle) return;
    const TimeSpan left = Left();
    // The last wait is cut to what is left: with 0.4 seconds to go, the next look comes after 0.4
    // and not after 1.
    if (isCounting) untilNext = std::min(untilNext, static_cast<float>(left.TotalSeconds()));
    const std::string days = Texts::Fill("UI/HireDurationFormat", "");
    Label& label = text ? *text : GetObject().Get<Label>();
    if (mode == Mode::OfDevice)
        label.SetText(Format("{0:dd}{1} {2:hh':'mm':'ss}", left, days, left));
    else if (left >= TimeSpan::Days(1))
        label.SetText(Format("{0:d}{1} {2:hh':'mm}", left, days, left));
    else
        label.SetText(Format("{0:hh':'mm':'ss}", left));
}

void ClockTicker::OnReturned() {
    over.EndLife();
    Stop();
}

}  // namespace game
