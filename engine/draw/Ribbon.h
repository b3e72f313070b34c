#pragma once
// A band along a line of points, as wide and as coloured as each of them says. Lines, trails and the tails of
// particles are drawn with it.

#include <span>

#include "engine/draw/Renderer.h"

namespace engine {

struct RibbonPoint {
    Vec2 place;  // in units of the view
    float width;
    Color color;
};

struct RibbonLooks {
    const Picture* picture = nullptr;  // its left edge at the first point; none: like light
    float tile = 0;    // the length after which it begins again; 0: once over the whole length
    float scroll = 0;  // how far it has moved along, in tiles
    float additive = 0;
};

void DrawRibbon(Renderer& renderer, std::span<const RibbonPoint> points, const DrawOrder& order,
                const RibbonLooks& looks = {});

}  // namespace engine
