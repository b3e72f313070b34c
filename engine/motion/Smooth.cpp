/*
 * Moves numbers, positions and angles towards a target, either by a damped spring or at an even
 * speed. The Smoothed functions share one spring, Follow, which works from the caller's velocity
 * and updates it, so the same variable must be passed on every call. When no time passes, value
 * and velocity stay as they are.
 */
#include "engine/motion/Smooth.h"

#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

float Size(float v) { return std::abs(v); }
float Size(Vec2 v) { return v.Length(); }
float Product(float a, float b) { return a * b; }
float Product(Vec2 a, Vec2 b) { return Dot(a, b); }

// A spring that is damped just enough not to swing, solved exactly for any time step.
template <class T>
T Follow(T from, T to, T& velocity, float seconds, float topSpeed, float delta) {
    if (delta <= 0) return from;
    if (seconds <= 0) {
        velocity = T();
        return to;
    }
    const float stiffness = 2 / seconds;
    T distance = from - to;
    // In a steady chase the spring moves at distance / seconds, so limiting the distance limits
    // the speed: 10 units a second with 0.5 s allow 5 units.
    const float furthest = topSpeed * seconds;  // further away would be faster than allowed
    if (Size(distance) > furthest) distance = distance * (furthest / Size(distance));
    const T target = from - distance;

    const float decay = std::exp(-stiffness * delta);
    // Starting at rest, after `seconds` the exponent is -2 and (1 + 2) * e^-2 of the distance is
    // left, about 0.41.
    const T drift = (velocity + distance * stiffness) * delta;
    velocity = (velocity - drift * stiffness) * decay;
    const T next = target + (distance + drift) * decay;
    if (Product(to - from, next - to) > 0) {  // it came in too fast
        velocity = T();
        return to;
    }
    return next;
}

}  // namespace

float FrameDelta() { return World::Current().time.delta; }

float Smoothed(float from, float to, float& velocity, float seconds, float topSpeed, float delta) {
    return Follow(from, to, velocity, seconds, topSpeed, delta);
}

Vec2 Smoothed(Vec2 from, Vec2 to, Vec2& velocity, float seconds, float topSpeed, float delta) {
    return Follow(from, to, velocity, seconds, topSpeed, delta);
}

float SmoothedAngle(float from, float to, float& velocity, float seconds, float topSpeed, float delta) {
    // The result is not wrapped: from 350 towards 10 it heads for 370.
    return Follow(from, from + AngleBetween(from, to), velocity, seconds, topSpeed, delta);
}

Vec2 Towards(Vec2 from, Vec2 to, float distance) {
    const float whole = Distance(from, to);
    // Being there already counts as within reach, which also avoids dividing by a `whole` of 0.
    return whole <= distance ? to : from + (to - from) * (distance / whole);
}

float Towards(float from, float to, float distance) {
    return std::abs(to - from) <= distance ? to : from + std::copysign(distance, to - from);
}

float AngleTowards(float from, float to, float degrees) {
    return Towards(from, from + AngleBetween(from, to), degrees);
}

}  // namespace engine
