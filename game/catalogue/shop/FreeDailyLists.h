#pragma once
// What a player may do without paying, each day: an offer of the gold shop, a turn of the wheel.

#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class FreeDailyType : int32_t { None, GoldShop, DiamondShop, LuckyWheel, Patrol };
ENUM_NAMES(FreeDailyType, None, GoldShop, DiamondShop, LuckyWheel, Patrol)

struct RowFreeDailyData {
    std::string type;  // the name of a FreeDailyType
    int num = 0;
    FIELDS(RowFreeDailyData, type, num)
};

struct FreeDailyLists {
    std::vector<RowFreeDailyData> lists;
    FIELDS(FreeDailyLists, lists)
};

}  // namespace game
