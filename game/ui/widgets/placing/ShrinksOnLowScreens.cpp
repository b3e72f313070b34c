/*
 * Scales an object and its offset by the parent's height over the design height, up to 1. Fit
 * multiplies the values noted in OnCreated, not the present ones, so repeated fitting doesn't add
 * up.
 */
#include "game/ui/widgets/placing/ShrinksOnLowScreens.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(ShrinksOnLowScreens) {}

void ShrinksOnLowScreens::OnCreated() {
    scale = GetObject().LocalScale();
    offset = GetObject().Get<Box>().Offset();
}

void ShrinksOnLowScreens::OnEnabled() {
    // Fit reads the parent's height, which has to be laid out first.
    Interface::LayOutNow(*GetObject().Get<Box>().Parent());
    Fit();
}

void ShrinksOnLowScreens::Fit() {
    const float height = GetObject().Get<Box>().Parent()->Size().y;
    // A height of 0 counts as full size.
    const float now = height > 0 ? std::min(height / Canvas::designSize.y, 1.0f) : 1;
    if (std::abs(now - share) < 0.001f) return;
    share = now;
    GetObject().SetLocalScale(scale * share);
    GetObject().Get<Box>().SetOffset(offset * share);
}

}  // namespace game
