/*
 * Keeps stored counts of what the player does and reports each new count to TokenAdjust.
 */
#include "game/services/CountAdjustStorage.h"

#include "game/core/GameSetting.h"
#include "game/services/TokenAdjust.h"

namespace game {

CountAdjustStorage::CountAdjustStorage(World&)
    : UserStorage("CountAdjustEventData", "CountAdjustEventData3") {}

// The member pointer picks the counter to raise. It is raised and saved before the report, so from
// 0 the first call reports 1.
void CountAdjustStorage::Count(int CountAdjustEventData::*what, std::string_view milestone) {
    if (GameSetting::Current().isTestRun) return;
    const int count = ++(data.*what);
    Save();
    TokenAdjust::Current().Reach(milestone, count);
}

void CountAdjustStorage::ResetToDefaultValue() {
    using Data = CountAdjustEventData;
    // A counter left out of this list would keep its value.
    for (const auto count : {&Data::countIAPTransaction, &Data::countAdComplete,
                             &Data::countAdInterstitialShow, &Data::countLeagueGameStart,
                             &Data::countLoginReward, &Data::countGachaDrone, &Data::countGachaEquipment})
        data.*count = 0;
}

}  // namespace game
