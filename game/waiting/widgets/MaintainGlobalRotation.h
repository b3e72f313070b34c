#pragma once
// Holds its object at one angle whatever its parents do: a bar above a monster that turns. With a target it
// follows that instead: sparks that fly where a gun elsewhere points, and are turned like it.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class MaintainGlobalRotation : public Component {
    COMPONENT(MaintainGlobalRotation, Component)
  public:
    void OnEnabled() override { Turn(); }
    void OnLateFrame() override { Turn(); }

  private:
    void Turn() { GetObject().SetAngle(angle + (targetTransform ? targetTransform->Angle() : 0)); }

    Ref<Object> targetTransform;
    float angle = 0;  // in the world, or beyond the target's
};

}  // namespace game
