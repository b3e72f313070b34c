#pragma once
// A line through points, measured in units of its length, so that whatever moves along it keeps an even
// speed. Items, effects and path followers use it; setting it again allocates nothing once it has been as
// long before.

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Type.h"

namespace engine {

enum class PathCurve : uint8_t {
    Straight,
    CatmullRom,  // keeps close to the points
    Bezier,      // wider and rounder
};
ENUM_NAMES(PathCurve, Straight, CatmullRom, Bezier)

class Spline {
  public:
    Spline() = default;
    explicit Spline(std::span<const Vec2> points, PathCurve curve = PathCurve::CatmullRom,
                    bool closed = false) {
        Set(points, curve, closed);
    }
    void Set(std::span<const Vec2> points, PathCurve curve, bool closed = false);
    // One bend from a place into a direction.
    void SetBend(Vec2 from, Vec2 to, Vec2 arriving);

    float Length() const { return marks.empty() ? 0 : marks.back(); }
    Vec2 At(float distance) const;           // past an end: that end
    Vec2 DirectionAt(float distance) const;  // of length 1, none where it has no length
    float DistanceOf(
        size_t point) const;  // along it; the point after the last is the first again when it is closed
    float Nearest(Vec2 place) const;  // how far along it comes closest

  private:
    struct Piece {
        Vec2 start, leaving, arriving, end;  // a cubic Bézier curve
        Vec2 At(float t) const;
        Vec2 SlopeAt(float t) const;
    };
    struct Spot {
        const Piece* piece;
        float t;
    };
    Spot Find(float distance) const;
    void Measure(int samplesPerPiece);

    std::vector<Piece> pieces;
    std::vector<float> marks;  // the distance at the start, then at each sample
    int samples = 1;           // in each piece
    Vec2 only;                 // where it is when it has no pieces
};

}  // namespace engine
