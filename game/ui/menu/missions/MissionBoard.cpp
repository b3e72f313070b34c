/*
 * Turns the records of missions and achievements into one plain struct, so that the row and the
 * detail panel can show either without knowing which it was. Texts, numbers and the place to go
 * are settled here once, when the board is made; later progress needs a new board.
 */
#include "game/ui/menu/missions/MissionBoard.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/draw/pictures/Pictures.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/ui/menu/missions/MissionPlaces.h"

namespace game {

std::string MissionBoard::HowFar() const { return Format("{0:N0}/{1:N0}", progress, target); }

MissionBoard MissionBoard::Of(WSOrderedMissionDetail& mission) {
    const MissionInfomation* info = mission.GetMissionInfo();
    // A record whose info isn't found gives an empty board, with 0 of 1 and the way to Home.
    if (!info) return {};
    const auto [progress, target] = mission.GetRequirement();
    // The numbers of GetRequirement go in first. With countAsASingleValue they are replaced: 3 of
    // 5 is shown as 0/1, and as 1/1 once completed.
    MissionBoard board{.name = info->MyName(),
                       .description = mission.GetLocalizedDesc(),
                       .icon = info->missionIcon,
                       .rewards = info->rewards,
                       .progress = progress,
                       .target = target,
                       .isCompleted = mission.IsCompleted(),
                       .isClaimed = mission.isClaimedReward,
                       .leadsTo = GetPlaceFromMissionType(info->type)};
    // Many are shown as one thing to do.
    if (info->countAsASingleValue) board.progress = board.isCompleted, board.target = 1;
    return board;
}

MissionBoard MissionBoard::Of(const WSAchievementDetail& achievement) {
    const AchievementInfomation* info = achievement.GetAchievementInfo();
    if (!info) return {};
    // The value may run past its target: 37 of 30 is shown as 30/30. LoginContinuous gets null
    // here, before the lookup, which would answer Home; null is what keeps CanGo false.
    return {.name = info->MyName(),
            .description = Format(info->Description(), info->valueTarget),
            .icon = Pictures::Get().Find("icons/trophy"),
            .rewards = info->rewards,
            .progress = std::clamp(achievement.currentValue, 0, info->valueTarget),
            .target = info->valueTarget,
            .isCompleted = achievement.IsCompleted(),
            .isClaimed = achievement.isClaimedReward,
            .leadsTo = info->type == AchievementValueType::LoginContinuous
                           ? nullptr
                           : GetPlaceFromAchievementType(info->type)};
}

}  // namespace game
