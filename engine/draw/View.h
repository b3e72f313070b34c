#pragma once
// What a camera shows: a rectangle of its own units that is always seen whole. Narrow screens fit its width
// and show more above and below, wide ones its height and show more at the sides.

#include "engine/base/Math.h"

namespace engine {

struct View {
    Vec2 size = {1, 1};  // seen whole when nothing is zoomed
    Vec2 centre = {};    // follow, shake
    float zoom = 1;
    float angle = 0;
    bool insideSafeArea = false;

    Rect screen = {{}, {1, 1}};  // the pixels that it fits into; the renderer keeps this up to date

    float PixelsPerUnit() const {
        return std::min(screen.Size().x / size.x, screen.Size().y / size.y) * zoom;
    }
    // Pixels from the lower left.
    Affine ToScreen() const {
        const float k = PixelsPerUnit();
        const Affine turn = Affine::Of(screen.Centre(), -angle, {k, k});
        return turn * Affine{1, 0, 0, 1, -centre.x, -centre.y};
    }
    Vec2 ToScreen(Vec2 place) const { return ToScreen() * place; }
    Vec2 FromScreen(Vec2 pixel) const { return ToScreen().Inverse() * pixel; }
    // All that is seen of it on a screen of that many pixels, without turning.
    Rect Shown(Vec2 screenSize) const {
        const float k = PixelsPerUnit();
        return {centre - screen.Centre() / k, centre + (screenSize - screen.Centre()) / k};
    }
};

}  // namespace engine
