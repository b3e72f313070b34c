#pragma once
// Outlines in the world, and whether they touch. Every outline is convex: up to six corners, with a rounding
// around them. A circle is one corner and a rounding, an edge two corners, and what moves fast is tested as
// the whole outline that it swept.

#include <array>
#include <cstdint>
#include <optional>

#include "engine/base/Math.h"

namespace engine {

struct Shape {
    std::array<Vec2, 6> corners;
    uint8_t count = 0;  // none: touches nothing
    float rounding = 0;

    static Shape Circle(Vec2 centre, float radius);
    static Shape Edge(Vec2 from, Vec2 to);
    static Shape Box(Vec2 centre, Vec2 size);  // upright
    static Shape Box(const Affine& place, Vec2 centre, Vec2 size);
    // All that a circle or an upright box covers on its way.
    Shape Swept(Vec2 move) const;

    Rect Bounds() const;
    Vec2 Centre() const { return Bounds().Centre(); }
};

// Touching counts.
bool Overlap(const Shape& a, const Shape& b);

// How far along its way, 0 to 1, a moving circle touches the outline first. A radius of 0 makes it a ray.
std::optional<float> Cast(const Shape& shape, Vec2 from, Vec2 to, float radius = 0);

}  // namespace engine
