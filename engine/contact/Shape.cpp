/*
 * Tests convex outlines against each other by looking for an axis along which they lie apart, and
 * finds when a moving circle first touches one. Roundings are not part of the corners: Overlap
 * adds both up to a reach that the corners may be apart, and Cast grows the outline by the reach
 * and sends a point along the way.
 */
#include "engine/contact/Shape.h"

namespace engine {

namespace {

// Whether the corners of two shapes lie further apart than `reach` along this axis, and whether they are
// apart at all.
struct Gap {
    bool beyondReach = false, any = false;
};

Gap GapAlong(Vec2 axis, const Shape& a, const Shape& b, float reach) {
    float minA = Dot(axis, a.corners[0]), maxA = minA, minB = Dot(axis, b.corners[0]), maxB = minB;
    for (int i = 1; i < a.count; ++i) {
        const float at = Dot(axis, a.corners[i]);
        minA = std::min(minA, at), maxA = std::max(maxA, at);
    }
    for (int i = 1; i < b.count; ++i) {
        const float at = Dot(axis, b.corners[i]);
        minB = std::min(minB, at), maxB = std::max(maxB, at);
    }
    const float gap = std::max(minA - maxB, minB - maxA);
    // The axis is not normalised, so its squared length scales the reach instead of a root being
    // taken. Along (0, 2), a true gap of 3 measures 6: with a reach of 2, 36 > 4 * 4 is beyond it.
    // The sign is tested first, as squaring would turn an overlap into a gap.
    return {gap > 0 && gap * gap > reach * reach * axis.LengthSquared(), gap > 0};
}

// An outline of two corners has one edge, one of more is closed.
int EdgeCount(const Shape& shape) { return shape.count > 2 ? shape.count : shape.count - 1; }
Vec2 EdgeFrom(const Shape& shape, int edge) { return shape.corners[edge]; }
Vec2 EdgeTo(const Shape& shape, int edge) { return shape.corners[edge + 1 < shape.count ? edge + 1 : 0]; }

float DistanceSquared(Vec2 point, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    const float length = way.LengthSquared();
    const float along = length > 0 ? Clamp01(Dot(point - from, way) / length) : 0;
    return (from + way * along - point).LengthSquared();
}

bool CornersWithin(float reach, const Shape& a, const Shape& b) {
    for (int edge = 0; edge < EdgeCount(b); ++edge)
        for (int corner = 0; corner < a.count; ++corner)
            if (DistanceSquared(a.corners[corner], EdgeFrom(b, edge), EdgeTo(b, edge)) <= reach * reach)
                return true;
    return false;
}

}  // namespace

Shape Shape::Circle(Vec2 centre, float radius) { return {{centre}, 1, radius}; }
Shape Shape::Edge(Vec2 from, Vec2 to) { return {{from, to}, 2, 0}; }

Shape Shape::Box(Vec2 centre, Vec2 size) {
    const Rect r = Rect::Around(centre, size);
    return {{r.min, Vec2(r.max.x, r.min.y), r.max, Vec2(r.min.x, r.max.y)}, 4, 0};
}

Shape Shape::Box(const Affine& place, Vec2 centre, Vec2 size) {
    Shape shape = Box(centre, size);
    for (int i = 0; i < 4; ++i) shape.corners[i] = place * shape.corners[i];
    return shape;
}

Shape Shape::Swept(Vec2 move) const {
    if (move == Vec2()) return *this;
    if (count == 1) return {{corners[0], corners[0] + move}, 2, rounding};
    // The corner that trails behind stays, the one that leads moves, the two between are drawn out into
    // edges.
    const int trailing = move.x >= 0 ? (move.y >= 0 ? 0 : 3) : (move.y >= 0 ? 1 : 2);
    const auto corner = [&](int i) { return corners[(trailing + i) % 4]; };
    // Relies on the corner order of the upright Box. The box from (0, 0) to (1, 1) moved by (2, 1)
    // gives (0, 0), (1, 0), (3, 1), (3, 2), (2, 2), (0, 1).
    return {{corner(0), corner(1), corner(1) + move, corner(2) + move, corner(3) + move, corner(3)}, 6, 0};
}

Rect Shape::Bounds() const {
    Rect bounds{corners[0], corners[0]};
    for (int i = 1; i < count; ++i) {
        bounds.min = {std::min(bounds.min.x, corners[i].x), std::min(bounds.min.y, corners[i].y)};
        bounds.max = {std::max(bounds.max.x, corners[i].x), std::max(bounds.max.y, corners[i].y)};
    }
    return bounds.Grown(rounding);
}

bool Overlap(const Shape& a, const Shape& b) {
    if (!a.count || !b.count) return false;
    const float reach = a.rounding + b.rounding;
    // Two circles have no edges, so the loop below would test no axis and report an overlap at any
    // distance.
    if (a.count == 1 && b.count == 1) return (a.corners[0] - b.corners[0]).LengthSquared() <= reach * reach;

    bool apart = false;
    for (const Shape* shape : {&a, &b})
        for (int edge = 0; edge < EdgeCount(*shape); ++edge) {
            const Vec2 along = EdgeTo(*shape, edge) - EdgeFrom(*shape, edge);
            const Gap across = GapAlong({-along.y, along.x}, a, b, reach);
            // The axis across a line cannot see a gap beyond its ends: for the edge from (0, 0) to
            // (2, 0) and a circle at (5, 0), only the axis along it does.
            const Gap ahead = shape->count == 2 ? GapAlong(along, a, b, reach) : Gap();
            if (across.beyondReach || ahead.beyondReach) return false;
            apart |= across.any || ahead.any;
        }
    // Gaps within reach on the tested axes do not prove a touch near a corner. A circle of radius
    // 1 at (1.8, 1.8) is 0.8 from the unit box on both axes, but about 1.13 from its corner.
    return !apart || (reach > 0 && (CornersWithin(reach, a, b) || CornersWithin(reach, b, a)));
}

std::optional<float> Cast(const Shape& shape, Vec2 from, Vec2 to, float radius) {
    if (Overlap(shape, Shape::Circle(from, radius))) return 0.0f;
    const Vec2 way = to - from;
    const float reach = shape.rounding + radius;
    std::optional<float> first;
    const auto touch = [&](float at) {
        if (at >= 0 && at <= 1 && (!first || at < *first)) first = at;
    };
    const float length = way.LengthSquared();
    if (length == 0) return {};
    for (int i = 0; i < shape.count && reach > 0; ++i) {
        const Vec2 start = from - shape.corners[i];
        const float half = Dot(start, way);
        const float root = half * half - length * (start.LengthSquared() - reach * reach);
        // The smaller root is where the circle around the corner is entered. From (0, 0) to (10,
        // 0) with a corner at (5, 0) and a reach of 1, it is (50 - 10) / 100 = 0.4.
        if (root >= 0) touch((-half - std::sqrt(root)) / length);
    }
    for (int edge = 0; edge < EdgeCount(shape); ++edge) {
        const Vec2 along = EdgeTo(shape, edge) - EdgeFrom(shape, edge);
        const float cross = Cross(way, along);
        if (cross == 0) continue;  // parallel: it meets a corner or another edge first
        const Vec2 outwards = Vec2(-along.y, along.x).Normalized() * reach;
        // Both sides are tried, so the corners may run either way round; touch keeps the earlier
        // hit. Without a reach the two sides are the same line.
        for (const Vec2 side : {outwards, -outwards}) {
            const Vec2 start = EdgeFrom(shape, edge) + side - from;
            const float onEdge = Cross(start, way) / cross;
            if (onEdge >= 0 && onEdge <= 1) touch(Cross(start, along) / cross);
            if (reach == 0) break;
        }
    }
    return first;
}

}  // namespace engine
