/*
 * Raises a counter, saves it, and passes the new count on when a milestone is named; a test run
 * gets the count as it stands, with nothing raised, saved or told.
 */
#include "game/player/services/CountAdjustStorage.h"

#include "game/core/GameSetting.h"
#include "game/player/services/TokenAdjust.h"

namespace game {

CountAdjustStorage::CountAdjustStorage(World&)
    : UserStorage("CountAdjustEventData", "CountAdjustEventData3", Owner::Device) {}

int CountAdjustStorage::Count(int CountAdjustEventData::* what, std::string_view milestone) {
    if (GameSetting::Current().isTestRun) return data.*what;
    const int count = ++(data.*what);
    Save();
    if (!milestone.empty()) TokenAdjust::Current().Reach(milestone, count);
    return count;
}

void CountAdjustStorage::ResetToDefaultValue() {
    using Data = CountAdjustEventData;
    // Seven counters go back to zero; the others, such as countAdClick and countRwShow, are left
    // as they are.
    for (const auto count : {&Data::countIAPTransaction, &Data::countAdComplete,
                             &Data::countAdInterstitialShow, &Data::countLeagueGameStart,
                             &Data::countLoginReward, &Data::countGachaDrone, &Data::countGachaEquipment})
        data.*count = 0;
}

}  // namespace game
