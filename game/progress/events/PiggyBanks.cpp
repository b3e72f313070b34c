#include "game/progress/events/PiggyBanks.h"

#include "game/core/DateTimeHelper.h"
#include "game/save/DataManager.h"

namespace game {

bool MetaEvent_PiggyBank_Stage::IsStillActive() const {
    return IEventData::IsStillActive() && startedCounterShow && DateTimeHelper::GetTimeNow() < hideTimeDate;
}

void MetaEvent_PiggyBank_Stage::InitData(const WSEventData& event) {
    IEventData::InitData(event);
    ValidateData();
}

void MetaEvent_PiggyBank_Stage::ValidateData() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    if (!std::exchange(startedCounterShow, true)) {
        showTimeDate = now + TimeSpan::Seconds(static_cast<double>(showAfterSeconds));
        hideTimeDate = showTimeDate + TimeSpan::Seconds(static_cast<double>(hideAfterSeconds));
    }
    if (IsOn() && now > showTimeDate && !DataManager::Instance().isPayingUser) hadShowed = true;
}

}  // namespace game
