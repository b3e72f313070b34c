#pragma once
// What the player may do without paying today: an offer of the gold shop, a turn of the wheel.

#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class FreeDailyType : int32_t { None, GoldShop, DiamondShop, LuckyWheel, Patrol };
ENUM_NAMES(FreeDailyType, None, GoldShop, DiamondShop, LuckyWheel, Patrol)

struct RowFreeDailyData {
    std::string type;  // the name of a FreeDailyType
    int num = 0;       // left today
    FIELDS(RowFreeDailyData, type, num)
};

struct FreeDailyData {
    std::vector<RowFreeDailyData> lists;
    std::vector<RowFreeDailyData> assumed;  // as the day began, while nobody knew better
    FIELDS(FreeDailyData, lists, Unsaved(assumed))

    void InitData() { ResetOnNewDay(); }
    void ResetOnNewDay();     // to what is set from outside
    void TakeRemoteValues();  // by a day that began before they were there; what was used stays used
    int GetFreeDailyRemain(FreeDailyType type) const;
    bool IsFreeDaily(FreeDailyType type) const { return GetFreeDailyRemain(type) > 0; }
    void Minus(FreeDailyType type, int num = 1);
};

}  // namespace game
