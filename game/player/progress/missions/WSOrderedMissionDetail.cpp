/*
 * Keeps the progress of one mission and compares it with its target. The mission holds its id and
 * its counts, while the kind of counting comes from the catalogue at each call. Count adds what
 * the player did, up to the target; IsCompleted and GetRequirement read the same counts. High
 * scores live in currentTargetValue, other progress in currentValue.
 */
#include "game/player/progress/missions/WSOrderedMissionDetail.h"

#include <algorithm>
#include <utility>

#include "engine/base/Format.h"
#include "game/catalogue/progress/DOListMission.h"
#include "game/player/save/PlayerData.h"

namespace game {

const MissionInfomation* WSOrderedMissionDetail::GetMissionInfo() const {
    return DOListMission::Instance().GetMissionInfo(missionId);
}

bool WSOrderedMissionDetail::IsOfSeason() const { return missionId >= DOListMission::firstDaily; }

bool WSOrderedMissionDetail::AsksFor(MissionValueType type) const {
    const MissionInfomation* info = GetMissionInfo();
    return info && info->type == type;
}

int WSOrderedMissionDetail::GetRealTargetValue() {
    const MissionInfomation* info = GetMissionInfo();
    // Below 0 means not fixed yet. The first call fixes the target by the player's level, and
    // later levels don't move it; this is why even methods that only seem to read aren't const.
    if (fixedTargetValue < 0 && info) {
        fixedTargetValue = info->TargetFor(Player().level);
        // For a target of 500, underlyingTargetValue becomes 500 and fixedTargetValue 1. The
        // method still returns 500, so counting goes by the real number.
        if (info->countAsASingleValue) underlyingTargetValue = std::exchange(fixedTargetValue, 1);
        targetValue = fixedTargetValue;
    }
    return info && info->countAsASingleValue ? underlyingTargetValue : fixedTargetValue;
}

bool WSOrderedMissionDetail::IsCompleted() {
    const MissionInfomation* info = GetMissionInfo();
    return info && (info->countAsHighScore ? currentTargetValue : currentValue) >= GetRealTargetValue();
}

void WSOrderedMissionDetail::Count(int value, const std::vector<TypeEnemy>& monsters, bool additive) {
    const MissionInfomation* info = GetMissionInfo();
    if (!info) return;
    const auto upToTarget = [this](int64_t counted) {
        // Summed in 64 bits, so a large value can't overflow before it is cut to the target.
        return static_cast<int>(std::min<int64_t>(counted, GetRealTargetValue()));
    };
    // Here `value` and `additive` play no part. With kinds A and B known, a report of B, C and C
    // makes 3.
    if (info->type == MissionValueType::KillXTypeOfMonster) {
        for (const TypeEnemy kind : monsters)
            if (std::ranges::count(typeMonsters, kind) == 0) typeMonsters.push_back(kind);
        currentValue = upToTarget(std::ssize(typeMonsters));
    } else if (info->countAsHighScore) {
        // A lower score than the best one changes nothing.
        currentTargetValue = upToTarget(std::max(currentTargetValue, value));
    } else {
        currentValue = upToTarget(additive ? int64_t{currentValue} + value : value);
    }
}

void WSOrderedMissionDetail::Reset() {
    currentValue = currentTargetValue = 0;
    isClaimedReward = false;
}

// ---- as it is shown

WSOrderedMissionDetail::Requirement WSOrderedMissionDetail::GetRequirement() {
    const MissionInfomation* info = GetMissionInfo();
    if (!info) return {0, 0};
    const int target = GetRealTargetValue();
    // Held between 0 and the target, so the progress shown never runs past its end.
    return {std::clamp(info->countAsHighScore ? currentTargetValue : currentValue, 0, target), target};
}

std::string WSOrderedMissionDetail::GetLocalizedDesc() {
    const MissionInfomation* info = GetMissionInfo();
    // Takes the real target, so a mission counted as a single value names its 500 and not 1.
    return info ? Format(info->Description(), GetRealTargetValue()) : std::string();
}

}  // namespace game
