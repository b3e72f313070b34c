#pragma once
// The signpost before the island: the first missions of a player, three at a time, and what can be achieved
// once and for all. Its template is ui/menu/missions/signpost.

#include "game/core/Table.h"
#include "game/shell/dialogues/DialogueList.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/missions/MissionTabController.h"

namespace game {

class LevelBarController;
class ViewTabs;

class MissionListController final : public MenuScreen {
    COMPONENT(MissionListController, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    MissionTabController::Rows Collect() const;
    Routine Greet();

    Ref<ViewTabs> tabs;
    Ref<MissionTabController> post;
    Ref<LevelBarController> levelBar;
    TableRef<DialogueList> introduction;
};

}  // namespace game
