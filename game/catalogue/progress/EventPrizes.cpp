#include "game/catalogue/progress/EventPrizes.h"

#include "engine/base/Log.h"

namespace game {

static const TablesAt<LeaderboardEventPrizeInfo> looks("progress/eventPrizes");

static const TablesAt<TourTheSkyDailyPrizeInfo> tour(
    "progress/tourTheSkyPrizes", [](const TourTheSkyDailyPrizeInfo& table) {
        for (const TourTheSkyDailyPrizeItem& prize : table.prizes)
            if (prize.rewards.empty() || !prize.icon)
                LogError("assets/tables/progress/tourTheSkyPrizes.json: prize " +
                         std::to_string(prize.prize) + " needs rewards and an icon");
    });

}  // namespace game
