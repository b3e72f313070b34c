/*
 * Works out poison damage by level and evolution: basic 200 at evolution 2, level 3 gives 200 +
 * 120 * 2 = 440.
 */
#include "game/catalogue/StatusEffectInfo.h"

#include <algorithm>

namespace game {

float PoisonStatusEffectInfo::CurrentDamagePoison() const {
    const int row = std::clamp(levelEvolution, 1, static_cast<int>(grownRate.size())) - 1;
    return GrowingValue{basicDamagePoison, basicDamagePoison * grownRate[row] / 100}.At(level);
}

}  // namespace game
