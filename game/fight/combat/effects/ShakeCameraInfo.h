#pragma once
// How the camera trembles when a fighter is hit or dies.

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct ShakeCameraInfo {
    float timeShake = 0.2f;  // seconds
    float shakeIntensity = 0.05f;
    bool canShake = true;
    FIELDS(ShakeCameraInfo, timeShake, shakeIntensity, canShake)
};

}  // namespace game
