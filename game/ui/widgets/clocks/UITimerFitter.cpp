/*
 * Asks for the greatest width that the label has preferred so far; the other axis is left to the
 * base class.
 */
#include "game/ui/widgets/clocks/UITimerFitter.h"

#include "engine/ui/Label.h"

namespace game {

DESCRIBE(UITimerFitter) {}

Needs UITimerFitter::AsksFor(Axis axis) const {
    if (axis != Axis::Across) return LayoutSource::AsksFor(axis);
    widest = std::max(widest, GetObject().Get<Label>().AsksFor(axis).preferred);
    return {widest, widest, noWish};
}

}  // namespace game
