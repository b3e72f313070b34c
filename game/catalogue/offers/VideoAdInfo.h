#pragma once
// What a video is worth, and how many pay a day. The table is assets/tables/offers/videos.json; how long it
// takes until the next one is told by VideoConfig.

#include "game/catalogue/StageGrowth.h"
#include "game/core/Table.h"

namespace game {

struct VideoAdInfo {
    int maxEggDestroyPerDay = 0, maxEarnGoldPerDay = 0, maxEarnDiamondPerDay = 0, maxEarnWingPerDay = 0,
        maxEarnLuckyWheelPerDay = 0;
    int goldEarnedPerVideo = 0, diamondEarnedPerVideo = 0, wingEarnedPerVideo = 0;
    StageGrowth goldGrowth;
    FIELDS(VideoAdInfo, maxEggDestroyPerDay, maxEarnGoldPerDay, maxEarnDiamondPerDay, maxEarnWingPerDay,
           maxEarnLuckyWheelPerDay, goldEarnedPerVideo, diamondEarnedPerVideo, wingEarnedPerVideo, goldGrowth)

    static const VideoAdInfo& Instance();
    int GoldEarnedPerVideoFinal() const { return goldGrowth.Grown(goldEarnedPerVideo); }  // for the player
};

}  // namespace game
