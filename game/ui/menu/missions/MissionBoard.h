#pragma once
// What the board of a mission or an achievement says.

#include <string>
#include <vector>

#include "game/catalogue/progress/MissionInfomation.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

struct WSAchievementDetail;

struct MissionBoard {
    std::string name, description;
    const Picture* icon = nullptr;
    std::vector<MissionRewardInfo> rewards;
    int progress = 0, target = 1;  // as they are shown
    bool isCompleted = false, isClaimed = false;
    const char* leadsTo = "Home";  // where it can be done; null where only time helps

    static MissionBoard Of(WSOrderedMissionDetail& mission);
    static MissionBoard Of(const WSAchievementDetail& achievement);

    bool CanGo() const { return !isCompleted && leadsTo; }
    float Share() const { return static_cast<float>(progress) / static_cast<float>(std::max(target, 1)); }
    std::string HowFar() const;  // "12/30"
};

}  // namespace game
