/*
 * Finds the upper limit of the fight and stretches written places to fit the real view. Each axis
 * is mapped on its own, through a short table of fixed points.
 */
#include "game/fight/combat/FightArea.h"

#include "engine/draw/Renderer.h"
#include "engine/ui/Box.h"

namespace game {

DESCRIBE(FightCeiling) {}

static Ref<FightCeiling> ceiling;

// The one enabled last is the one that counts.
void FightCeiling::OnEnabled() { ceiling = this; }

Rect FightArea() {
    Rect area = BattleArea();
    const Object* element = ceiling ? &ceiling->GetObject() : nullptr;
    area.max.y = element ? (element->Place() * element->Get<Box>().Area().min).y : area.max.y - 1;
    return area;
}

// Along a line through these points, and on beyond the last as far as before.
template <size_t count>
static float Carried(float written, const std::pair<float, float> (&points)[count]) {
    // Beyond either end the distance is kept, not stretched: 1 unit before the first point stays 1
    // unit before its image. The points must rise strictly, or the division below fails.
    if (written <= points[0].first) return points[0].second + written - points[0].first;
    for (size_t i = 1; i < count; ++i) {
        const auto& [from, to] = points[i - 1];
        const auto& [nextFrom, nextTo] = points[i];
        if (written <= nextFrom) return Lerp(to, nextTo, (written - from) / (nextFrom - from));
    }
    return points[count - 1].second + written - points[count - 1].first;
}

Vec2 OnThisScreen(Vec2 written) {
    constexpr float mostSpread = 1.5f;  // on very wide screens they keep together
    constexpr float side = 2.4f, lowest = -4.4f, hovers = 3.6f, passes = 4.4f;
    const Vec2 edge = Renderer::battleView.size / 2;
    const Rect view = BattleArea();
    // On a view three times as wide as the written one the spread stops at 1.5, so a place at 2.4
    // goes to 3.6 and not to 7.2.
    const float top = FightArea().max.y, spread = std::min(view.max.x / edge.x, mostSpread);
    // Heights from -4.4 to 0 stay as they are. From 0 to 3.6 they are scaled to end 1 below the
    // top: with the top at 4, 1.8 becomes 1.5.
    return {
        Carried(
            written.x,
            {{-edge.x, view.min.x}, {-side, -side * spread}, {side, side * spread}, {edge.x, view.max.x}}),
        Carried(written.y, {{-edge.y, view.min.y},
                            {lowest, lowest},
                            {0, 0},
                            {hovers, top - 1},
                            {passes, top - 0.75f},
                            {edge.y, view.max.y}})};
}

}  // namespace game
