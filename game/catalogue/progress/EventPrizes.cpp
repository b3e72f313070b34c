/*
 * Makes two prize tables available through their Instance() methods: the looks of event prizes and
 * the daily prizes of Tour the Sky. Just the second has a check, which logs a prize without
 * rewards or icon and names it by its own number, not its place in the list.
 */
#include "game/catalogue/progress/EventPrizes.h"

#include "engine/base/Log.h"

namespace game {

static const TablesAt<LeaderboardEventPrizeInfo> looks("progress/eventPrizes");
const LeaderboardEventPrizeInfo& LeaderboardEventPrizeInfo::Instance() {
    return Table<LeaderboardEventPrizeInfo>("progress/eventPrizes");
}

static const TablesAt<TourTheSkyDailyPrizeInfo> tour(
    "progress/tourTheSkyPrizes", [](const TourTheSkyDailyPrizeInfo& table) {
        for (const TourTheSkyDailyPrizeItem& prize : table.prizes)
            if (prize.rewards.empty() || !prize.icon)
                LogError("assets/tables/progress/tourTheSkyPrizes.json: prize " +
                         std::to_string(prize.prize) + " needs rewards and an icon");
    });
const TourTheSkyDailyPrizeInfo& TourTheSkyDailyPrizeInfo::Instance() {
    return Table<TourTheSkyDailyPrizeInfo>("progress/tourTheSkyPrizes");
}

}  // namespace game
