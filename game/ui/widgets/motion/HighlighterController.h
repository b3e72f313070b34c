#pragma once
// Light that runs over something again and again, such as the bar of a mission that is done, and is seen only
// within it. Its template is ui/widgets/highlight.
//
//     HighlighterController::StartSetVisible(*bar, mission.isCompleted && !mission.isClaimed);

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
}

namespace game {

class HighlighterController final : public Component {
    COMPONENT(HighlighterController, Component)

  public:
    static void StartSetVisible(Object& imageSource, bool isVisible);
    static void StartShow(Object& imageSource);  // from its left edge, also when it runs already
    static void StartHide(Object& imageSource);

    void OnEnabled() override { StartMove(); }

  private:
    void StartMove();

    Ref<Box> strip;
};

}  // namespace game
