/*
 * Scales an object by how much taller the safe area's proportions are than the design's.
 */
#include "game/ui/widgets/placing/GrowsOnTallScreens.h"

#include <algorithm>

#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(GrowsOnTallScreens) { AUTHORED(largest); }

void GrowsOnTallScreens::OnCreated() {
    Interface::Current().safeAreaChanged.Add(this, [this] { Fit(); });
}

void GrowsOnTallScreens::Fit() {
    const Vec2 size = Interface::Current().SafeArea().Size(), design = Canvas::designSize;
    // For a design of 1000 by 2000, a safe area of 1000 by 2200 would give 1.1.
    const float taller = size.y / size.x * design.x / design.y;
    GetObject().SetLocalScale(std::clamp(taller, 1.0f, largest));
}

}  // namespace game
