/*
 * Computes min + (max - min) * (1 - e^(-k * wave)): wave 0 gives exactly min, later waves come
 * near max.
 */
#include "game/catalogue/maps/MapInfo.h"

#include <algorithm>
#include <cmath>

namespace game {

float WaveCurve::At(int indexWave) const {
    return min + (max - min) * (1 - std::exp(-k * static_cast<float>(indexWave)));
}
int WaveCurve::LevelAt(int indexWave) const {
    return std::max(1, static_cast<int>(std::nearbyint(At(indexWave))));
}

}  // namespace game
