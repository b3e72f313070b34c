#include "game/ui/widgets/bars/CountingLabel.h"

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(CountingLabel) { AUTHORED(pattern); }

void CountingLabel::CountTo(int value) {
    if (value - target > std::max(100, target / 50)) PunchScale(*this, {0.12f, 0.12f}, 0.25f, 2);
    target = value;
}

void CountingLabel::SetNow(int value) {
    target = shown = value;
    GetObject().Get<Label>().SetText(Format(pattern, shown));
}

void CountingLabel::OnFrame() {
    if (shown == target) return;
    const int left = target - shown, part = left / 8;
    shown += part != 0 ? part : left > 0 ? 1 : -1;
    GetObject().Get<Label>().SetText(Format(pattern, shown));
}

}  // namespace game
