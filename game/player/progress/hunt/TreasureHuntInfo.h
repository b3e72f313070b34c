#pragma once
// The lands of the older hunt for treasures, to which one ship flies at a time: what they hold, and what a
// further one costs. The table is assets/tables/progress/treasureLands.json.

#include <string>
#include <vector>

#include "engine/base/Texts.h"
#include "game/catalogue/PriceInfo.h"
#include "game/core/Chance.h"
#include "game/core/Table.h"
#include "game/player/progress/hunt/TreasureHuntData.h"

namespace game {

struct ItemInfoWithWeight : Weightable {
    ItemID reward = ItemID::none;
    MORE_FIELDS(ItemInfoWithWeight, Weightable, reward)
};

struct TreasureLandRewardInfo {
    std::vector<ItemInfoWithWeight> reward;
    FIELDS(TreasureLandRewardInfo, reward)

    ItemID GetItemType() const;  // one of them; none where nothing is likely
};

struct TreasureLandInfo {
    TreasureLandType type{};
    Term nameTerm;
    int time = 0;  // of a hunt, in seconds
    float defaultMiningPower = 0;
    std::vector<TreasureLandRewardInfo> defaultReward;  // hearts of a ship, gold, diamonds
    FIELDS(TreasureLandInfo, type, nameTerm, time, defaultMiningPower, defaultReward)
};

struct TreasureHuntInfo {
    std::vector<PriceInfo> landUnlockPrices;
    int maxNumberOfLand = 0;
    PriceInfo refreshPrice;
    int refreshTime = 0;  // seconds
    std::vector<TreasureLandInfo> treasureLands;
    FIELDS(TreasureHuntInfo, landUnlockPrices, maxNumberOfLand, refreshPrice, refreshTime, treasureLands)

    static const TreasureHuntInfo& Instance();
    // Lands count from 0; what comes after the last price costs as much.
    PriceInfo GetUnlockPriceForLand(int index) const;
};

}  // namespace game
