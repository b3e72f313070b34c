// Enemies beaten in endless runs fill a box, a few times a day.

#include <algorithm>

#include "game/catalogue/GameInformation.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/rewards/DailyBattleGiftBox.h"
#include "game/player/save/Wallet.h"

namespace game {

EndlessModeRewardData EndlessModeRewardData::Count(int beaten) {
    const DailyBattleGiftBoxInfo& box = GameInformation::Instance().endlessModeInfo.dailyBattleGiftBoxInfo;
    const DateTime now = DateTimeHelper::GetTimeNow();
    EndlessModeRewardData shown;
    // Counted to the next midnight: at 22:00 it is 7200.
    shown.rewardAvailableTimeLeft = static_cast<int>((now.Date() + TimeSpan::Days(1) - now).TotalSeconds());
    shown.canGetCurrentReward = receivedRewardToday < box.max;
    // Once the boxes of the day are used up, the enemies of this run are not counted at all.
    if (!shown.canGetCurrentReward) return shown;
    shown.limitPoint = box.limitPoint;
    shown.lastPoint = currentPoint;
    currentPoint += beaten;
    // Taken before a box empties the bar, so the result shows it full: with a limit of 100, 90
    // points and 25 beaten, it goes from 90 to 100, while 0 is kept.
    shown.currentPoint = std::min(currentPoint, box.limitPoint);
    if (currentPoint >= box.limitPoint)
        shown.rewards = ReceiveReward(GenerateRewards(box), [this] {
            currentPoint = 0;  // those beyond the limit are lost
            ++receivedRewardToday;
            return true;
        });
    // Asked again after the box was given, because that raises the count.
    shown.canGetMoreReward = receivedRewardToday < box.max;
    return shown;
}

}  // namespace game
