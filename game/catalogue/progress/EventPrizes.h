#pragma once
// What the best of an event win: how the prizes look that the service gives, and the daily ones of Tour the
// Sky. The tables are assets/tables/progress/eventPrizes.json and tourTheSkyPrizes.json.

#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/items/ItemData.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"

namespace game {

enum class EventPrize : int32_t { None = -1, Prize1, Prize2, Prize3 };
ENUM_NAMES(EventPrize, None, Prize1, Prize2, Prize3)

struct EventPrizeInfo {
    EventPrize prize = EventPrize::None;
    const Picture* icon = nullptr;
    FIELDS(EventPrizeInfo, prize, icon)
};

struct LeaderboardEventPrizeInfo {
    std::vector<EventPrizeInfo> prizeInfos;
    FIELDS(LeaderboardEventPrizeInfo, prizeInfos)

    static const LeaderboardEventPrizeInfo& Instance();
};

// What the service gives for a place on an event's board.
struct DungeonEventPrize {
    EventPrize prize = EventPrize::None;
    std::vector<WSRewardData> rewards;
    int absoluteRank = 0;      // among so many; below 1: whatever the rank
    float percentageRank = 0;  // among so many percent of all; 0: however many are better
    int minimumScore = 0;
    FIELDS(DungeonEventPrize, prize, rewards, absoluteRank, percentageRank, minimumScore)
};

// Whoever meets all of its conditions wins it; one that is 0 asks for nothing.
struct TourTheSkyDailyPrizeItem {
    int prize = 0;
    int absoluteRank = 0;      // among so many
    float percentageRank = 0;  // among such a share of all, 0 to 1
    int minimumScore = 0;
    std::vector<StackableItemData> rewards;
    const Picture* icon = nullptr;
    std::string topDescription;  // of its place, in any language; empty: as the conditions say
    FIELDS(TourTheSkyDailyPrizeItem, prize, absoluteRank, percentageRank, minimumScore, rewards, icon,
           topDescription)
};

struct TourTheSkyDailyPrizeInfo {
    std::vector<TourTheSkyDailyPrizeItem> prizes;  // the best first
    FIELDS(TourTheSkyDailyPrizeInfo, prizes)

    static const TourTheSkyDailyPrizeInfo& Instance();
};

}  // namespace game
