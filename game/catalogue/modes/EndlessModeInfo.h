#pragma once
// What an endless run costs, how often a player may go on after losing, and which eggs come home from it. In
// GameInformation.

#include <vector>

#include "game/catalogue/rewards/DailyBattleGiftBoxInfo.h"

namespace game {

struct EggDropInfo : Weightable {
    ItemID eggId = ItemID::none;
    MORE_FIELDS(EggDropInfo, Weightable, eggId)
};

struct EndlessModeInfo {
    int energyCost = 5;  // stamina
    // ---- in one run
    int limitNumberOfVideoAdsRevive = 1, limitTimeUseDiamondRevive = 3, limitNumberOfFreeRevive = 0;
    std::vector<int> diamondNeedToRevive;  // the first time, the second ...
    // While a mission asks for the monster that drops bombs, it weighs so much in one stage, drawn from the
    // first to this one.
    int monster21OverrideWeightForMission = 0, monster21OverrideStageIndexLimit = 0;
    std::vector<EggDropInfo> eggDropInfos;
    DailyBattleGiftBoxInfo dailyBattleGiftBoxInfo;
    FIELDS(EndlessModeInfo, energyCost, limitNumberOfVideoAdsRevive, limitTimeUseDiamondRevive,
           limitNumberOfFreeRevive, diamondNeedToRevive, monster21OverrideWeightForMission,
           monster21OverrideStageIndexLimit, eggDropInfos, dailyBattleGiftBoxInfo)

    int DiamondToRevive(int times) const {  // after so many; -1 when diamonds don't help any more
        if (times >= limitTimeUseDiamondRevive || diamondNeedToRevive.empty()) return -1;
        return diamondNeedToRevive[std::min(static_cast<size_t>(times), diamondNeedToRevive.size() - 1)];
    }
};

}  // namespace game
