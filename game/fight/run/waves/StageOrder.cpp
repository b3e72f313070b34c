/*
 * Translates the director's stage into one of the mode's and remembers the answer, so that asking
 * again gives the same stage.
 */
#include "game/fight/run/waves/StageOrder.h"

#include <algorithm>

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/Chance.h"

namespace game {

int StageOrder::At(int stage, const GamePlayModeInfo& rules) {
    const auto known = drawn.find(stage);
    if (known != drawn.end()) return known->second;
    const int listed = rules.GetIndexStageFromWaveManager(stage);
    const std::vector<int> themed = rules.ThemedStages();
    return drawn[stage] = std::ranges::count(themed, listed) ? Draw(themed) : listed;
}

int StageOrder::Draw(const std::vector<int>& themed) {
    std::vector<float> rates;
    for (const int stage : themed)
        rates.push_back(rateThemeSelection.try_emplace(stage, 10.0f).first->second);
    // themed holds at least the listed stage here, so index 0 exists.
    const int stage = themed[DrawIndexByWeight(rates).value_or(0)];
    // Of three fresh stages each has a chance of 1 in 3; one drawn once drops from 10 to 2.5,
    // which is 1 in 9.
    rateThemeSelection[stage] *= 0.25f;
    return stage;
}

}  // namespace game
