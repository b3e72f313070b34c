#pragma once
// The missions of the season: those of today, and those of each week that has begun. Weeks to come say when
// they open, and how many points they will bring. Its template is ui/menu/season/missions.

#include "engine/scene/Component.h"
#include "game/ui/menu/missions/MissionTabController.h"

namespace game {

class SeasonPassMissionController final : public Component {
    COMPONENT(SeasonPassMissionController, Component)

  public:
    void RefreshUI();
    static int NumberOfGreenNotice();  // missions that can be taken

    Ref<MissionTabController> missionTab;

  private:
    static MissionTabController::Rows Collect();
};

}  // namespace game
