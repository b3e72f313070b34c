/*
 * Keeps the wheel's record in step with the catalogue. LayOut fills places, prizes and turns
 * together; it serves new players, refreshes and saves that no longer fit. The daily reset leaves
 * that layout and its remaining turns alone.
 */
#include "game/player/progress/shop/wheel/LuckyWheelData.h"

#include <algorithm>

#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/core/DateTimeHelper.h"

namespace game {

void LuckyWheelData::InitData() {
    const LuckyWheelInfo& info = LuckyWheelInfo::Instance();
    ResetOnNewDay();
    refreshTime = DateTimeHelper::GetTimeNow();
    refreshPrice = info.refreshPrice;
    LayOut();
}

void LuckyWheelData::LayOut() {
    const LuckyWheelInfo& info = LuckyWheelInfo::Instance();
    spinLeft = info.maxSpin;
    listSlotIndex = info.GetListSlotIndex();
    // Needs the new indexes, so that prize and slot share a place.
    rewards = info.GetListItemInfo(listSlotIndex);
}

// Each slot of the catalogue once, and a prize at each place.
static bool Fits(std::vector<int> slots, size_t prizes) {
    std::ranges::sort(slots);
    // Sorted, the slots must read 0, 1, 2 and so on: {2, 0, 1} passes, {0, 0, 2} fails at the
    // second.
    for (size_t i = 0; i < slots.size(); ++i)
        if (slots[i] != static_cast<int>(i)) return false;
    return slots.size() == LuckyWheelInfo::Instance().listSlot.size() && slots.size() == prizes;
}

void LuckyWheelData::ValidateData() {
    if (!Fits(listSlotIndex, rewards.size())) LayOut();
    currentSelectedPosition = std::clamp(currentSelectedPosition, 0, static_cast<int>(rewards.size()) - 1);
    const LuckyWheelInfo& info = LuckyWheelInfo::Instance();
    const DateTime now = DateTimeHelper::GetTimeNow();
    lastWatchAdsTime = std::min(lastWatchAdsTime, now);
    // A clock that was set back can't leave the player waiting longer than one full interval.
    refreshTime = std::min(refreshTime, now + TimeSpan::Seconds(info.refreshTimeLeft));
}

bool LuckyWheelData::IsRefreshFree() const { return refreshTime <= DateTimeHelper::GetTimeNow(); }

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
