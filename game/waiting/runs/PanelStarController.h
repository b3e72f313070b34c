#pragma once
// How a run ended, at one glance: its background is that of a victory or of a defeat, and the stars that were
// won appear one by one. Its template is waiting/runs/stars/panel.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class PanelStarController final : public Component {
    COMPONENT(PanelStarController, Component)

  public:
    void Install(bool isWin, int numStar);  // once
    Routine DoActionShow();                 // ends when there is no more to see

  private:
    Ref<Object> bgWin, bgLose;
    std::vector<Ref<Object>> listStar;
    int numStar = 0;
    bool isInstalled = false;
};

}  // namespace game
