#pragma once
// What waits for the player day after day, in order. The table is assets/tables/offers/dailyLogin.json.

#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"

namespace game {

struct DailyLoginRewardInfo {
    std::vector<WSRewardData> rewards;
    FIELDS(DailyLoginRewardInfo, rewards)

    static const DailyLoginRewardInfo& Instance();
};

}  // namespace game
