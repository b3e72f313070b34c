/*
 * Turns lines and trails into points with a width and a colour, and hands these to DrawRibbon(). A
 * line takes its points as given, while a trail collects them each late frame from where its
 * object is and lets them grow old. Both refill `drawn` for every picture.
 */
#include "engine/draw/Line.h"

#include "engine/draw/Trail.h"
#include "engine/scene/World.h"

namespace engine {

DESCRIBE(Line) {
    AUTHORED(points, inWorld, width, widthAlong, color, colorAlong, additive, picture, tile, scroll,
             scrollSpeed);
}
DESCRIBE(Trail) {
    AUTHORED(time, distance, width, widthAlong, color, colorAlong, additive, picture, emitting);
    OPERATIONS(Clear);
}

void Line::Draw(Renderer& renderer, const DrawOrder& at) {
    const Affine place = inWorld ? Affine() : GetObject().Place();
    // Only the vertical scale counts for the width, without its sign, so a mirrored object keeps
    // its line.
    const float scale = inWorld ? 1 : std::abs(place.Scale().y);
    drawn.clear();
    for (size_t i = 0; i < points.size(); ++i) {
        // Shares go by number, not by length: five points get 0, 0.25, 0.5, 0.75 and 1. A single
        // point gets 0 instead of a division by zero.
        const float share =
            points.size() > 1 ? static_cast<float>(i) / static_cast<float>(points.size() - 1) : 0;
        drawn.push_back({place * points[i], width * scale * (widthAlong.IsEmpty() ? 1 : widthAlong.At(share)),
                         color * colorAlong.At(share)});
    }
    // Whole tiles are dropped while still in double, as a float would grow coarse in a long
    // session: 7200.75 becomes -0.25.
    const double moved = World::Current().time.now * static_cast<double>(scrollSpeed);
    DrawRibbon(renderer, drawn, at,
               {picture, tile * scale, scroll + static_cast<float>(std::remainder(moved, 1.0)), additive});
}

void Trail::OnEnabled() {
    Drawn::OnEnabled();
    Clear();
}

void Trail::OnLateFrame() {
    const double now = World::Current().time.now;
    // Points are appended as time passes, so the oldest come first and all before the first young
    // one can go.
    const auto young = std::ranges::find_if(
        way, [&](const Point& point) { return now - point.since < static_cast<double>(time); });
    way.erase(way.begin(), young);
    const Vec2 here = Position();
    if (emitting && (way.empty() || Distance(way.back().place, here) >= distance)) way.push_back({here, now});
}

void Trail::Draw(Renderer& renderer, const DrawOrder& at) {
    if (way.empty()) return;
    const double now = World::Current().time.now;
    const auto add = [&](Vec2 place, float age) {
        const float share = Clamp01(age / time);
        // Without a curve a trail tapers to nothing with age, unlike a line.
        drawn.push_back({place, width * (widthAlong.IsEmpty() ? 1 - share : widthAlong.At(share)),
                         color * colorAlong.At(share)});
    };
    drawn.clear();
    if (emitting) {
        add(Position(), 0);
        drawn.back().color.a = 0;  // it begins softly, not with an edge across its way
    }
    // From the newest to the oldest. A point in the same place as the one before is skipped, since
    // a stretch without length has no direction.
    for (size_t i = way.size(); i-- > 0;)
        if (drawn.empty() || drawn.back().place != way[i].place)
            add(way[i].place, static_cast<float>(now - way[i].since));
    DrawRibbon(renderer, drawn, at, {.picture = picture, .additive = additive});
}

}  // namespace engine
