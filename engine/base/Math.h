#pragma once
// Plane geometry, in the conventions that everything shares: y points up, an angle is in degrees, 0 points up
// for directions and counter-clockwise is positive.

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>
#include <string_view>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(float x_, float y_) : x(x_), y(y_) {}

    constexpr Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    constexpr Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
    constexpr Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    constexpr Vec2 operator/(Vec2 b) const { return {x / b.x, y / b.y}; }
    constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    constexpr Vec2& operator*=(float k) { return *this = *this * k; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float LengthSquared() const { return x * x + y * y; }
    float Length() const { return std::sqrt(LengthSquared()); }
    Vec2 Normalized() const {  // none of a direction stays none
        const float length = Length();
        return length > 1e-6f ? *this / length : Vec2();
    }
};
constexpr Vec2 operator*(float k, Vec2 v) { return v * k; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }

constexpr float Radians(float degrees) { return degrees * (std::numbers::pi_v<float> / 180); }
constexpr float Degrees(float radians) { return radians * (180 / std::numbers::pi_v<float>); }

inline Vec2 Rotated(Vec2 v, float degrees) {
    const float c = std::cos(Radians(degrees)), s = std::sin(Radians(degrees));
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}
// The direction of an angle (0 up, counter-clockwise), and back.
inline Vec2 Direction(float degrees) { return {-std::sin(Radians(degrees)), std::cos(Radians(degrees))}; }
inline float AngleOf(Vec2 direction) { return Degrees(std::atan2(-direction.x, direction.y)); }
// The shortest way from one angle to another, -180 to 180.
inline float AngleBetween(float from, float to) { return std::remainder(to - from, 360.0f); }

template <class T>
constexpr T Lerp(T a, T b, float t) {
    return a + (b - a) * t;
}
constexpr float Clamp01(float t) { return std::clamp(t, 0.0f, 1.0f); }

struct Rect {
    Vec2 min, max;

    static constexpr Rect Around(Vec2 centre, Vec2 size) { return {centre - size / 2, centre + size / 2}; }
    constexpr Vec2 Size() const { return max - min; }
    constexpr Vec2 Centre() const { return (min + max) / 2; }
    constexpr bool Contains(Vec2 p) const {
        return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y;
    }
    constexpr bool Overlaps(const Rect& b) const {
        return min.x <= b.max.x && max.x >= b.min.x && min.y <= b.max.y && max.y >= b.min.y;
    }
    constexpr Rect Grown(float by) const { return {min - Vec2(by, by), max + Vec2(by, by)}; }
    constexpr bool operator==(const Rect&) const = default;
};

// Straight alpha, 0 to 1 each; the renderer premultiplies.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color operator+(Color c) const { return {r + c.r, g + c.g, b + c.b, a + c.a}; }
    constexpr Color operator-(Color c) const { return {r - c.r, g - c.g, b - c.b, a - c.a}; }
    constexpr Color operator*(float k) const { return {r * k, g * k, b * k, a * k}; }
    constexpr Color operator*(Color c) const { return {r * c.r, g * c.g, b * c.b, a * c.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

// A place in the plane: turned, scaled and moved. x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    static Affine Of(Vec2 position, float degrees, Vec2 scale) {
        float cosine = 1, sine = 0;
        if (degrees != 0) cosine = std::cos(Radians(degrees)), sine = std::sin(Radians(degrees));
        return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, position.x, position.y};
    }
    constexpr Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    constexpr Vec2 Turn(Vec2 v) const { return {a * v.x + c * v.y, b * v.x + d * v.y}; }  // without the move
    constexpr Affine operator*(const Affine& m) const {
        return {a * m.a + c * m.b, b * m.a + d * m.b,        a * m.c + c * m.d,
                b * m.c + d * m.d, a * m.tx + c * m.ty + tx, b * m.tx + d * m.ty + ty};
    }
    constexpr float Determinant() const { return a * d - b * c; }
    // The inverse; a place squeezed flat (scale 0) has none, and gives everything at its own origin.
    constexpr Affine Inverse() const {
        const float det = Determinant();
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        const float k = 1 / det;
        return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
    }
    Vec2 Position() const { return {tx, ty}; }
    float Angle() const { return Degrees(std::atan2(b, a)); }
    Vec2 Scale() const {
        const float x = std::sqrt(a * a + b * b);
        return {x, x > 0 ? Determinant() / x : std::sqrt(c * c + d * d)};
    }
};

// Their forms in templates and tables: "1.5,-2" (or one number for both) and "#rrggbb" or "#rrggbbaa".
template <class T>
struct ValueText;
template <>
struct ValueText<Vec2> {
    static std::string ToText(const Vec2& v);
    static bool FromText(Vec2& v, std::string_view text);
};
template <>
struct ValueText<Color> {
    static std::string ToText(const Color& color);
    static bool FromText(Color& color, std::string_view text);
};

}  // namespace engine
