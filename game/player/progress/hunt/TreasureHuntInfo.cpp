/*
 * Provides the catalogue of the older hunt and answers from it which item a reward row yields and
 * what a land costs, while gaps found by the table's check are merely logged.
 */
#include "game/player/progress/hunt/TreasureHuntInfo.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace game {

static const TablesAt<TreasureHuntInfo> table("progress/treasureLands", [](const TreasureHuntInfo& hunt) {
    const std::string place = "assets/tables/progress/treasureLands.json: ";
    if (hunt.landUnlockPrices.empty()) LogError(place + "there are no landUnlockPrices");
    for (const TreasureLandInfo& land : hunt.treasureLands)
        if (land.defaultReward.size() != 3 || land.time <= 0)
            LogError(place + land.nameTerm.text + " needs three rewards and a time");
});
const TreasureHuntInfo& TreasureHuntInfo::Instance() {
    return Table<TreasureHuntInfo>("progress/treasureLands");
}

ItemID TreasureLandRewardInfo::GetItemType() const {
    std::vector<float> weights;
    // Weights are in the order of the rewards, so the drawn index fits both lists.
    for (const ItemInfoWithWeight& item : reward) weights.push_back(item.weight);
    const auto drawn = DrawIndexByWeight(weights);
    return drawn ? reward[*drawn].reward : ItemID::none;
}

PriceInfo TreasureHuntInfo::GetUnlockPriceForLand(int index) const {
    // Needed before the clamp, whose upper bound would otherwise be -1. With three prices, index 5
    // gives the third and a negative index the first.
    if (landUnlockPrices.empty()) return {};
    return landUnlockPrices[std::clamp(index, 0, static_cast<int>(landUnlockPrices.size()) - 1)];
}

}  // namespace game
