#pragma once
// A hand that shows where to touch. There is one at a time: where several would point, only the most urgent
// one is seen, and none while something lies over it. Its template is ui/pointer.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class PointingHand final : public Component {
    COMPONENT(PointingHand, Component)

  public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

  private:
    int urgency = 0;  // of the same, the first one points
};

}  // namespace game
