#pragma once
// What is left today of what the player may do without paying.

#include <vector>

#include "game/catalogue/shop/FreeDailyLists.h"

namespace game {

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
FreeDailyData& FreeDaily();

}  // namespace game
