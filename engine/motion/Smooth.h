#pragma once
// Follows a target without a jerk: each call goes a part of the way, and the caller keeps the velocity. For
// things whose target moves all the time: a camera, a pet behind its ship, a health bar. After `seconds` it
// has done some 60% of the way, at any frame rate.
//
//     SetPosition(Smoothed(Position(), ship->Position(), velocity, 0.15f));

#include "engine/base/Math.h"

namespace engine {

inline constexpr float unlimited = 1e9f;
float FrameDelta();  // the game time that passes in this frame or step

float Smoothed(float from, float to, float& velocity, float seconds, float topSpeed = unlimited,
               float delta = FrameDelta());
Vec2 Smoothed(Vec2 from, Vec2 to, Vec2& velocity, float seconds, float topSpeed = unlimited,
              float delta = FrameDelta());
// Degrees, by the shortest way.
float SmoothedAngle(float from, float to, float& velocity, float seconds, float topSpeed = unlimited,
                    float delta = FrameDelta());

// Straight to the target at an even speed, never beyond it.
Vec2 Towards(Vec2 from, Vec2 to, float distance);
float Towards(float from, float to, float distance);
float AngleTowards(float from, float to, float degrees);

}  // namespace engine
