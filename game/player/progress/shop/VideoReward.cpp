/*
 * Limits how often each reward for a video can be had: a number per day and a pause in between.
 * Each VideoReward holds only member pointers to its counter, its next time, its daily limit and
 * its pause, so the same three methods serve all of them. The counts and times themselves lie in
 * the saved video data, which is created on first use.
 */
#include "game/player/progress/shop/VideoReward.h"

#include <algorithm>

#include "game/catalogue/offers/VideoAdInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"

namespace game {

const VideoReward VideoReward::gold{&VideoAdData::earnedGoldCount, &VideoAdData::nextEarnGoldTime,
                                    &VideoAdInfo::maxEarnGoldPerDay, &VideoConfig::delayGold},
    VideoReward::diamonds{&VideoAdData::earnedDiamondCount, &VideoAdData::nextEarnDiamondTime,
                          &VideoAdInfo::maxEarnDiamondPerDay, &VideoConfig::delayDiamond},
    VideoReward::stamina{&VideoAdData::earnedWingCount, &VideoAdData::nextEarnWingTime,
                         &VideoAdInfo::maxEarnWingPerDay, &VideoConfig::delayStamina},
    VideoReward::eggRemoval{&VideoAdData::destroyedEggCount, &VideoAdData::nextDestroyEggTime,
                            &VideoAdInfo::maxEggDestroyPerDay, &VideoConfig::delayEggDestroy},
    VideoReward::luckyWheel{&VideoAdData::earnedLuckyWheelCount, &VideoAdData::nextEarnLuckyWheelTime,
                            &VideoAdInfo::maxEarnLuckyWheelPerDay, &VideoConfig::delayLuckyWheel};

// Every resource other than gold and diamonds is treated as stamina.
const VideoReward& VideoReward::For(ResourceType resource) {
    return resource == ResourceType::Gold ? gold : resource == ResourceType::Diamond ? diamonds : stamina;
}

static DateTime In(int seconds) { return DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds); }

// A new player has other things to do first than to watch videos.
static VideoAdData& Data() {
    auto& data = DataManager::Instance().videoAdData;
    if (!data) data = std::make_unique<VideoAdData>();
    // The flag makes the first delay apply once; later calls leave the times alone.
    if (!data->isInitFirstTime) {
        data->isInitFirstTime = true;
        data->nextEarnGoldTime = data->nextEarnDiamondTime = data->nextEarnWingTime =
            data->nextEarnFreeChestTime = data->nextEarnLuckyWheelTime =
                In(RemoteConfig::Get<VideoConfig>().delayFirst);
        DataManager::MarkChanged();
    }
    return *data;
}

static bool AreLeftToday(const VideoReward& reward) {
    return Data().*reward.watchedToday < VideoAdInfo::Instance().*reward.mostPerDay;
}

DateTime VideoReward::NextTime() const {
    if (!AreLeftToday(*this)) return ServerDay::Current().NextDay();
    // A clock that was put back never makes anybody wait for longer than usual.
    DateTime& due = Data().*next;
    return due = std::min(due, In(RemoteConfig::Get<VideoConfig>().*secondsBetween));
}

bool VideoReward::CanWatch() const {
    // The daily limit is asked first; the time must have passed, not just been reached.
    return AreLeftToday(*this) && NextTime() < DateTimeHelper::GetTimeNow();
}

void VideoReward::Count(int videos) const {
    Data().*watchedToday += videos;
    // One pause follows, however many videos are counted at once.
    Data().*next = In(RemoteConfig::Get<VideoConfig>().*secondsBetween);
    DataManager::MarkChanged();
}

}  // namespace game
