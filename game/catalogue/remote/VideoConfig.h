#pragma once
// What players get for watching a video, and how often they may.

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct VideoConfig {
    bool canRevive = true;
    float secondsToRevive = 7;  // to decide on it

    // ---- seconds between two videos for the same thing
    int delayFirst = 120;  // in a new save
    int delayDiamond = 120, delayGold = 120, delayStamina = 120, delayFreeChest = 120, delayEggDestroy = 120,
        delayLuckyWheel = 120;

    // ---- more gold after maps of the story
    int maxGoldBonuses = 10;  // a day
    int goldBonusMultiplier = 4;

    // ---- a quicker patrol
    int maxPatrols = 3;  // a day
    int secondsOfPatrol = 14400;

    // ---- diamonds for the piggy banks
    bool fillsPiggyBank = true, fillsStagePiggyBank = true;
    int maxPiggyVideos = 3, maxStagePiggyVideos = 3;  // a day
    int piggyDiamonds = 50, stagePiggyDiamonds = 50;  // for each

    FIELDS(VideoConfig, Key(canRevive, "view_ads_revive"), Key(secondsToRevive, "ReviveCountdownTime"),
           Key(delayFirst, "delay_first_view_reward"), Key(delayDiamond, "remain_time_reward_diamond"),
           Key(delayGold, "remain_time_reward_gold"), Key(delayStamina, "remain_time_reward_mana"),
           Key(delayFreeChest, "remain_time_reward_free_chest"),
           Key(delayEggDestroy, "remain_time_reward_egg_destroy"),
           Key(delayLuckyWheel, "remain_time_reward_lucky_wheel"),
           Key(maxGoldBonuses, "maxCoinDropTimeStoryMode"),
           Key(goldBonusMultiplier, "coinDropStoryModeMultiplier"), Key(maxPatrols, "maxTimeSpeedUpPatrol"),
           Key(secondsOfPatrol, "maxDurationSpeedUpPatrol"), Key(fillsPiggyBank, "enablePiggyRV"),
           Key(fillsStagePiggyBank, "enablePiggyStageRV"), Key(maxPiggyVideos, "maxPiggyAdsPerDay"),
           Key(maxStagePiggyVideos, "maxPiggyStageAdsPerDay"), Key(piggyDiamonds, "piggyAdsEarn"),
           Key(stagePiggyDiamonds, "piggyStageAdsEarn"))
};

}  // namespace game
