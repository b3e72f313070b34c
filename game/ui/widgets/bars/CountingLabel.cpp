/*
 * Moves the number shown towards its target a bit each frame, up or down.
 */
#include "game/ui/widgets/bars/CountingLabel.h"

#include <algorithm>
#include <utility>

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(CountingLabel) { AUTHORED(pattern); }

void CountingLabel::CountTo(int value) {
    target = value;
    // At 10000 it takes a rise of more than 200, below 5000 one of more than 100.
    swells = value - shown > std::max(100, shown / 50);
}

void CountingLabel::SetNow(int value) {
    target = shown = value;
    GetObject().Get<Label>().SetText(Format(pattern, shown));
}

void CountingLabel::OnFrame() {
    if (shown == target) return;
    if (std::exchange(swells, false)) PunchScale(*this, {0.12f, 0.12f}, 0.25f, 2);
    // An eighth of the rest: 80 left gives 10, while 7 gives 0 and therefore a step of 1.
    const int left = target - shown, part = left / 8;
    shown += part != 0 ? part : left > 0 ? 1 : -1;
    GetObject().Get<Label>().SetText(Format(pattern, shown));
}

}  // namespace game
