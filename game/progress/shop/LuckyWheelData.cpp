/*
 * Sets up the lucky wheel from its catalogue and sets back what counts per day. InitData includes
 * ResetOnNewDay, which includes ResetOfflineData; a new day alone leaves spins, price and prizes
 * as they are.
 */
#include "game/progress/shop/LuckyWheelData.h"

#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/core/DateTimeHelper.h"

namespace game {

void LuckyWheelData::InitData() {
    const LuckyWheelInfo& info = LuckyWheelInfo::Instance();
    ResetOnNewDay();
    spinLeft = info.maxSpin;
    refreshTime = DateTimeHelper::GetTimeNow();
    refreshPrice = info.refreshPrice;
    // The slots come first, as the prizes are looked up from them.
    listSlotIndex = info.GetListSlotIndex();
    rewards = info.GetListItemInfo(listSlotIndex);
}

void LuckyWheelData::ResetOnNewDay() {
    numberOfFreeRoll = LuckyWheelInfo::Instance().numberOfFreeRollPerDay;
    numberOfAdsWatched = 0;
    ResetOfflineData();
}

void LuckyWheelData::ResetOfflineData() {
    dontShowAgainToday = false;
    freeAdUsed = currentSelectedPosition = gameCountLeft = 0;
    lastWatchAdsTime = {};
}

}  // namespace game
