/*
 * Fixes a mission's target when it is first asked for and compares the progress with it, both by
 * the catalogue entry of missionId.
 */
#include "game/progress/WSOrderedMissionDetail.h"

#include <utility>

#include "game/catalogue/progress/DOListMission.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"

namespace game {

const MissionInfomation* WSOrderedMissionDetail::GetMissionInfo() const {
    return DOListMission::Instance().GetMissionInfo(missionId);
}

int WSOrderedMissionDetail::GetRealTargetValue() {
    const MissionInfomation* info = GetMissionInfo();
    // Negative means not fixed yet; once set, a higher player level no longer moves it.
    if (fixedTargetValue < 0 && info) {
        fixedTargetValue = info->TargetFor(DataManager::Instance().playerData->level);
        // A target of 500 goes to underlyingTargetValue and leaves 1 in fixedTargetValue.
        if (info->countAsASingleValue) underlyingTargetValue = std::exchange(fixedTargetValue, 1);
    }
    return info && info->countAsASingleValue ? underlyingTargetValue : fixedTargetValue;
}

bool WSOrderedMissionDetail::IsCompleted() {
    const MissionInfomation* info = GetMissionInfo();
    // Without info the target may still be negative, which a value of 0 would reach.
    return info && (info->countAsHighScore ? currentTargetValue : currentValue) >= GetRealTargetValue();
}

}  // namespace game
