/*
 * Builds a chain of cubic curves through points and lets callers address it by distance travelled.
 * Set or SetBend fills `pieces`, then Measure adds up short chords into `marks`, a rising table of
 * distances. At and DirectionAt go through Find, which searches that table and turns a distance
 * into a piece and its parameter. The table holds `samples` entries for each piece after a leading
 * 0, and the index arithmetic in Find and DistanceOf depends on that layout.
 */
#include "engine/motion/Spline.h"

#include <algorithm>

namespace engine {

namespace {

// Where a curve through `at` heads for, when it comes from `before` and goes on to `after`.
Vec2 Handle(PathCurve curve, Vec2 before, Vec2 at, Vec2 after) {
    const float back = Distance(before, at), ahead = Distance(at, after);
    if (curve == PathCurve::Straight || ahead == 0) return at + (after - at) / 3;
    if (curve == PathCurve::Bezier) return at + (after - before).Normalized() * (ahead * 0.4f);
    if (back == 0) return at + (after - at) / 3;
    // Points that lie close together bend it less than distant ones: no loops, no overshoot.
    const float a = std::sqrt(back), b = std::sqrt(ahead);
    // This is the centripetal Catmull-Rom tangent as a Bézier handle. With equal gaps it comes to
    // at + (after - before) / 6: points at 0, 3 and 6 give 4.
    return (after * back - before * ahead + at * (2 * back + 3 * a * b + ahead)) / (3 * a * (a + b));
}

}  // namespace

Vec2 Spline::Piece::At(float t) const {
    const float s = 1 - t;
    return start * (s * s * s) + leaving * (3 * s * s * t) + arriving * (3 * s * t * t) + end * (t * t * t);
}

Vec2 Spline::Piece::SlopeAt(float t) const {
    const float s = 1 - t;
    // The derivative without its factor of 3, since DirectionAt normalizes it anyway.
    return (leaving - start) * (s * s) + (arriving - leaving) * (2 * s * t) + (end - arriving) * (t * t);
}

void Spline::Set(std::span<const Vec2> points, PathCurve curve, bool closed) {
    const size_t count = points.size();
    pieces.clear();
    only = count ? points.front() : Vec2();
    for (size_t i = 0; count > 1 && i < (closed ? count : count - 1); ++i) {
        const Vec2 start = points[i], end = points[(i + 1) % count];
        // An open line runs on straight beyond its ends.
        const Vec2 before = i > 0 ? points[i - 1] : closed ? points[count - 1] : start * 2 - end;
        const Vec2 after = closed || i + 2 < count ? points[(i + 2) % count] : end * 2 - start;
        // The arriving handle is found by walking the points backwards, so both sides of a point
        // use the same rule.
        pieces.push_back({start, Handle(curve, before, start, end), Handle(curve, after, end, start), end});
    }
    Measure(curve == PathCurve::Straight ? 1 : 16);
}

void Spline::SetBend(Vec2 from, Vec2 to, Vec2 arriving) {
    const float distance = Distance(from, to);
    pieces.clear();
    only = to;
    pieces.push_back({from, from + (to - from) / 3, to - arriving.Normalized() * (distance / 3), to});
    Measure(16);
}

void Spline::Measure(int samplesPerPiece) {
    samples = samplesPerPiece;
    marks.clear();
    marks.push_back(0);
    for (const Piece& piece : pieces) {
        Vec2 last = piece.start;
        for (int i = 1; i <= samples; ++i) {
            const Vec2 next =
                i == samples ? piece.end : piece.At(static_cast<float>(i) / static_cast<float>(samples));
            marks.push_back(marks.back() + Distance(last, next));
            last = next;
        }
    }
}

Spline::Spot Spline::Find(float distance) const {
    // Needs at least one piece, which the callers check. Written as a negation, the test also
    // sends NaN to the start.
    if (!(distance > 0)) return {&pieces.front(), 0};
    if (distance >= Length()) return {&pieces.back(), 1};
    // The mark found is strictly beyond `distance` and the one before is not, so the division
    // below never meets 0, even where points coincide. With 16 samples, sample 35 and part 0.5
    // mean piece 2 at t = 3.5 / 16.
    const auto next = std::ranges::upper_bound(marks, distance);
    const auto sample = static_cast<int>(next - marks.begin()) - 1;
    const float part = (distance - next[-1]) / (next[0] - next[-1]);
    return {&pieces[sample / samples],
            (static_cast<float>(sample % samples) + part) / static_cast<float>(samples)};
}

Vec2 Spline::At(float distance) const {
    if (pieces.empty()) return only;
    const Spot spot = Find(distance);
    // Ends are returned as stored, free of rounding.
    return spot.t == 0 ? spot.piece->start : spot.t == 1 ? spot.piece->end : spot.piece->At(spot.t);
}

Vec2 Spline::DirectionAt(float distance) const {
    if (pieces.empty()) return {};
    const Spot spot = Find(distance);
    const Vec2 direction = spot.piece->SlopeAt(spot.t).Normalized();
    // The slope vanishes where a handle lies on its end point; the chord of the piece then gives
    // the direction.
    return direction == Vec2() ? (spot.piece->end - spot.piece->start).Normalized() : direction;
}

float Spline::DistanceOf(size_t point) const {
    return marks.empty() ? 0 : marks[std::min(point * static_cast<size_t>(samples), marks.size() - 1)];
}

float Spline::Nearest(Vec2 place) const {
    float nearest = 0, best = Distance(place, only);
    // Measures against the chords between marks rather than the curve itself. Of equally near
    // places the earlier one is kept.
    for (size_t i = 0; i + 1 < marks.size(); ++i) {
        const Vec2 from = At(marks[i]), way = At(marks[i + 1]) - from;
        const float part =
            way.LengthSquared() > 0 ? Clamp01(Dot(place - from, way) / way.LengthSquared()) : 0;
        const float distance = Distance(place, from + way * part);
        if (distance >= best) continue;
        best = distance;
        nearest = Lerp(marks[i], marks[i + 1], part);
    }
    return nearest;
}

}  // namespace engine
