#pragma once
// What players get for watching a video, and how often they may.

#include "engine/base/Type.h"
#include "game/catalogue/remote/Bounded.h"

namespace game {

struct VideoConfig {
    using Pause = Bounded<0, 7 * 24 * 60 * 60>;  // seconds
    using ADay = Bounded<0, 1000>;

    bool canRevive = true;
    Bounded<1.0f, 60.0f> secondsToRevive{7};  // to decide on it

    // ---- seconds between two videos for the same thing
    Pause delayFirst{120};  // in a new save
    Pause delayDiamond{120}, delayGold{120}, delayStamina{120}, delayFreeChest{120}, delayEggDestroy{120},
        delayLuckyWheel{120};

    // ---- more gold after maps of the story
    ADay maxGoldBonuses{10};
    Bounded<1, 20> goldBonusMultiplier{4};

    // ---- a quicker patrol
    ADay maxPatrols{3};
    Bounded<60, 7 * 24 * 60 * 60> secondsOfPatrol{14400};

    // ---- diamonds for the piggy banks
    bool fillsPiggyBank = true, fillsStagePiggyBank = true;
    ADay maxPiggyVideos{3}, maxStagePiggyVideos{3};
    Bounded<0, 5000> piggyDiamonds{50}, stagePiggyDiamonds{50};  // for each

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
