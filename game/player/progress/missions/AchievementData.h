#pragma once
// How far the player is in each achievement: what is done once and for all. What it asks for stands in the
// catalogue; what the player does is reported through ProgressReports.

#include <vector>

#include "engine/base/Request.h"
#include "game/catalogue/progress/ValueTypes.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

struct AchievementInfomation;

struct WSAchievementDetail {
    int achievementId = 0;
    int currentValue = 0;
    bool isClaimedReward = false;
    FIELDS(WSAchievementDetail, achievementId, currentValue, isClaimedReward)

    const AchievementInfomation* GetAchievementInfo() const;  // null for one that is no longer in the game
    bool IsCompleted() const;
};

struct AchievementData {
    std::vector<WSAchievementDetail> achievements;  // one for each of the catalogue
    std::vector<WSAchievementDetail> ofLaterVersions;
    FIELDS(AchievementData, achievements, ofLaterVersions)

    // Once the save is played: adds those that are new. Clearing the tower is asked of those who can
    // enter it when the game begins.
    void Init();

    // So much more of it, or it stands at that now: a lower value counts only when it is forced. What was
    // achieved stays so.
    void AddValueToAchievement(AchievementValueType type, int more);
    void SetValueToAchievement(AchievementValueType type, int value, bool forceUpdate = false);
    // Gives the player what it brings, and tells it to be shown; nothing for one that isn't achieved or was
    // claimed before.
    Request<std::vector<WSRewardData>> ClaimAchievementReward(int achievementId);

  private:
    WSAchievementDetail* Find(int achievementId);
    template <class Counted>
    void Count(AchievementValueType type, Counted counted);
};
AchievementData& Achievements();

}  // namespace game
