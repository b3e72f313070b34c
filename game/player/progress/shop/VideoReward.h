#pragma once
// Something that players get for watching a video, so often a day and not all the time. Whoever gives it asks
// whether there is one now, and counts it when it was paid out.
//
//     if (VideoReward::gold.CanWatch()) ...
//     VideoReward::gold.Count();

#include "engine/base/Date.h"
#include "game/catalogue/ResourceType.h"
#include "game/catalogue/remote/VideoConfig.h"

namespace game {

struct VideoAdData;
struct VideoAdInfo;

struct VideoReward {
    static const VideoReward gold, diamonds, stamina, eggRemoval, luckyWheel;
    static const VideoReward& For(ResourceType resource);

    bool CanWatch() const;
    DateTime NextTime() const;         // by the game's clock: tomorrow, when today's are used up
    void Count(int videos = 1) const;  // it also takes a while until the next one

    int VideoAdData::* watchedToday;
    DateTime VideoAdData::* next;
    int VideoAdInfo::* mostPerDay;
    VideoConfig::Pause VideoConfig::* secondsBetween;
};

}  // namespace game
