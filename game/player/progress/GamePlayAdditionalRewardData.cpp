// The chest of a run that a video opens, a few times a day.

#include "game/core/DateTimeHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/rewards/GamePlayAdditionalRewardInfo.h"
#include "game/player/save/Wallet.h"

namespace game {

bool GamePlayAdditionalRewardData::HasReward() const {
    const auto& info = GamePlayAdditionalRewardInfo::Instance();
    const DateTime now = DateTimeHelper::GetTimeNow();
    // The last chest lies in the future when the clock was ahead then. The time since would be
    // negative, and no chest would come until that moment is reached again.
    const bool wasDateWrong = lastReceiveRewardTime > now;
    // The limit of the day holds in either case; a wrong date excuses the delay alone.
    return numberOfRewardReceived < info.maxPerDay &&
           (wasDateWrong || (now - lastReceiveRewardTime).TotalSeconds() > info.delayBetweenEachReward);
}

std::vector<WSRewardData> GamePlayAdditionalRewardData::Open(int& chestsOfRun, int goldOfRun) {
    if (chestsOfRun < 1) return {};
    const auto rewards = GamePlayAdditionalRewardInfo::Instance().GenerateRewards(goldOfRun);
    const auto given = ReceiveReward(rewards, [&] {
        // Set to 0 and not counted down: 2 chests also give one set of rewards, and another call
        // stops at the first check.
        chestsOfRun = 0;
        countGamePlayDidNotWatchVideo = 0;
        ++numberOfRewardReceived;
        lastReceiveRewardTime = DateTimeHelper::GetTimeNow();
        return true;
    });
    // The mission counts a chest when something was really given.
    if (!given.empty()) ProgressReports::Current().onMissionValue(MissionValueType::OpenVideoGiftBox, 1);
    return given;
}

}  // namespace game
