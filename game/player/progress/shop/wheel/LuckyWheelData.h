#pragma once
// The wheel of prizes: how it is laid out now, what can be won, and the turns that are left today.

#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/items/ItemData.h"

namespace game {

struct LuckyWheelData {
    int spinLeft = 0;
    std::vector<StackableItemData> rewards;  // by place on the wheel
    std::vector<int> listSlotIndex;          // of the catalogue's slots, by place on the wheel
    DateTime refreshTime;                    // from then on a new wheel is free
    int refreshPrice = 0;                    // in diamonds, until then
    int numberOfFreeRoll = 0;                // left today
    int numberOfAdsWatched = 0;              // today
    bool dontShowAgainToday = false;
    DateTime lastWatchAdsTime;
    int currentSelectedPosition = 0;  // where it stopped
    int gameCountLeft = 0;            // runs until it is offered again
    int countRefreshInDay = 0;        // that were paid
    int freeAdUsed = 0;
    FIELDS(LuckyWheelData, spinLeft, rewards, listSlotIndex, refreshTime, refreshPrice, numberOfFreeRoll,
           numberOfAdsWatched, dontShowAgainToday, lastWatchAdsTime, currentSelectedPosition, gameCountLeft,
           countRefreshInDay, freeAdUsed)

    void InitData();       // for a new player
    void ValidateData();   // after loading: one that no longer fits the catalogue is laid out anew
    void LayOut();         // another wheel, with other prizes
    void ResetOnNewDay();  // its turns that cost nothing, and what only the device keeps
    void ResetOfflineData();

    bool IsRefreshFree() const;
};
LuckyWheelData& Wheel();

}  // namespace game
