// A present for each day on which the player comes back.

#include "game/catalogue/offers/DailyLoginRewardInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/DailyRewards.h"

namespace game {

bool DailyLoginRewardData::CanReceive() const {
    // The calendar dates are compared, not the hours between: a present taken at 23:59 can be
    // followed by the next one at 00:01.
    return lastReceiveRewardDate.Date() != DateTimeHelper::GetTimeNow().Date();
}

void DailyLoginRewardData::BeginAgain() {
    const auto all = std::ssize(DailyLoginRewardInfo::Instance().rewards);
    // Take counts one past the last row when the table is through: with 7 rewards, 7 becomes 0
    // here, while Today would find nothing at 7.
    if (numberOfRewardReceived < 0 || numberOfRewardReceived >= all) numberOfRewardReceived = 0;
}

std::vector<WSRewardData> DailyLoginRewardData::Today(bool isDoubled) const {
    const std::vector<WSRewardData>& all = DailyLoginRewardInfo::Instance().rewards;
    // A negative number becomes a huge one here, so the check against the size refuses it as well.
    const auto next = static_cast<size_t>(numberOfRewardReceived);
    if (next >= all.size()) return {};
    WSRewardData reward = all[next];
    if (!isDoubled) return {reward};
    const ItemID item = reward.item ? reward.item->infoId : ItemID::none;
    // Gold and diamonds stay one entry with twice the quantity; anything else, also a reward
    // without an item, is listed twice.
    if (item != ItemID::gold && item != ItemID::diamond) return {reward, reward};
    reward.item->quantity *= 2;
    return {reward};
}

bool DailyLoginRewardData::Take() {
    if (!CanReceive()) return false;
    ++numberOfRewardReceived;
    lastReceiveRewardDate = DateTimeHelper::GetTimeNow().Date();
    return true;
}

}  // namespace game
