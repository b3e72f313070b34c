#pragma once
// The stars of a finished run in a row, which fades in with as many of them lit as were won. Its template is
// waiting/runs/stars/row.

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Group;
}

namespace game {

class PanelStarInfo_StoryMode_Controller final : public Component {
    COMPONENT(PanelStarInfo_StoryMode_Controller, Component)

  public:
    void Install(int stars);
    Tween Show();  // none before it was installed

    void OnCreated() override;

  private:
    Ref<Group> starCanvasGroup;
    std::vector<Ref<Group>> listStars;
    bool isInstalled = false;
};

}  // namespace game
