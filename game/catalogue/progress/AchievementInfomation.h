#pragma once
// What can be achieved once and for all. The table is assets/tables/progress/achievements.json.

#include <string>
#include <vector>

#include "game/catalogue/progress/MissionInfomation.h"
#include "game/core/Table.h"

namespace game {

struct AchievementInfomation {
    int id = 0;
    AchievementValueType type{};
    int valueTarget = 0;
    std::vector<MissionRewardInfo> rewards;
    FIELDS(AchievementInfomation, id, type, valueTarget, rewards)

    std::string NameTerm() const;
    std::string DescriptionTerm() const;
    std::string MyName() const;
    std::string Description() const;  // still with {0} for the target
};

struct DOListAchievement {
    std::vector<AchievementInfomation> listAchievementData;
    FIELDS(DOListAchievement, listAchievementData)

    static const DOListAchievement& Instance();
    const AchievementInfomation* GetAchievementInfo(int id) const;  // null for none
};

}  // namespace game
