#pragma once
// A post with boards: signs, and below each the missions or achievements that it names. Whoever has one says
// what stands on it, again after every change; this leads the player to where something can be done, and pays
// what was promised. Its template is ui/menu/missions/post.
//
//     post->collect = [this] { return MissionsOfToday(); };
//     post->RefreshUI();

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/ui/menu/frame/Place.h"

namespace engine {
class RowList;
}

namespace game {

class DailyMissionListRowController;
struct MissionBoard;

class MissionTabController final : public Component {
    COMPONENT(MissionTabController, Component)

  public:
    // One of these.
    struct Row {
        std::string sign{};  // above others; with a moment, which is counted down to
        MissionData::Mission mission{};
        int achievement = 0;   // its id
        std::string closed{};  // until that moment, when there is one
        std::string words{};
        const char* way = nullptr;  // to what the words speak of
        DateTime moment{};
        std::vector<MissionRewardInfo> rewards{};  // of what is closed
    };
    using Rows = std::vector<Row>;
    std::function<Rows()> collect;
    // Something was paid: the player has it. The place in the world is that of its board.
    Event<const std::vector<MissionRewardInfo>&, Vec2> onClaimed;

    void RefreshUI();
    void CheckToFocus();  // brings what can be taken into view

    // What is done comes first; what was taken is gone.
    static void Add(Rows& rows, const MissionData::Missions& missions);
    static int CountDone(const MissionData::Missions& missions);

  private:
    void Fill(DailyMissionListRowController& board, const Row& row);
    MissionBoard BoardOf(const Row& row) const;
    void ShowDetails(const Row& row);
    static void GoTo(const char* place);
    Routine Claim(Row row, Ref<DailyMissionListRowController> board);

    Ref<RowList> list;
    Rows rows;
    Holds leaving;  // boards on their way out
};

}  // namespace game
