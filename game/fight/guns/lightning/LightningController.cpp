/*
 * Draws a jagged line and fades it frame by frame. Alpha also tells whether it is showing:
 * SetUpLightning sets it to 1, OnFrame lowers it, and once it is used up the points are cleared.
 */
#include "game/fight/guns/lightning/LightningController.h"

#include "engine/particles/Particles.h"

namespace game {

DESCRIBE(LightningController) { AUTHORED(numOfSegments, radius); }

void LayLightning(Line& line, Vec2 from, Vec2 to, int numOfSegments, float radius) {
    Random& random = World::Current().Get<Particles>().random;
    const float heading = AngleOf(to - from);
    // There are at least two points: a setting of 12 gives 12 points, each 1/11 of the way after
    // the last.
    const int last = std::max(numOfSegments, 2) - 1;
    line.points.resize(static_cast<size_t>(last) + 1);
    for (int i = 0; i <= last; ++i) {
        const bool isEnd = i == 0 || i == last;
        const Vec2 stray = isEnd ? Vec2() : Rotated({random.Between(-radius, radius), 0}, heading);
        line.points[static_cast<size_t>(i)] =
            Lerp(from, to, static_cast<float>(i) / static_cast<float>(last)) + stray;
    }
}

void LightningController::SetUpLightning(Vec2 from, Vec2 to) {
    if (IsShowing()) return;
    alpha = 1;
    Lay(from, to);
}

void LightningController::Follow(Vec2 from, Vec2 to) {
    constexpr float moved = 0.1f;
    // The ends are compared with those last laid, so a slow drift adds up until it passes 0.1. A
    // new path does not restart the fading.
    if (IsShowing() && (Distance(from, start) > moved || Distance(to, end) > moved)) Lay(from, to);
}

void LightningController::Lay(Vec2 from, Vec2 to) {
    start = from;
    end = to;
    LayLightning(GetObject().Get<Line>(), from, to, numOfSegments, radius);
}

void LightningController::OnFrame() {
    if (!IsShowing()) return;
    constexpr float lostInAFrame = 0.2f;
    GetObject().Get<Line>().color.a = alpha;
    alpha -= lostInAFrame;
    if (!IsShowing()) OnDisabled();
}

void LightningController::OnDisabled() {
    alpha = 0;
    GetObject().Get<Line>().points.clear();
}

}  // namespace game
