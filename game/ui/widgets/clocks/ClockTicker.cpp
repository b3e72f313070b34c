#include "game/ui/widgets/clocks/ClockTicker.h"

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(ClockTicker) {}

void ClockTicker::Load(DateTime targetDate) {
    target = targetDate;
    Show();
}

void ClockTicker::OnFrame() {
    untilNext -= FrameTime::realFrame;
    if (untilNext <= 0) Show();
}

void ClockTicker::Show() {
    untilNext = 1;
    const TimeSpan left = std::max(target - Clock::Local(), TimeSpan());
    GetObject().Get<Label>().SetText(
        Format("{0:dd}{1} {2:hh':'mm':'ss}", left, Texts::Fill("UI/HireDurationFormat", ""), left));
}

}  // namespace game
