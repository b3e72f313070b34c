#pragma once
// Put on a small panel that opens over a screen: a finger that goes down anywhere else closes it.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ClickOutSideUnActive final : public Component {
    COMPONENT(ClickOutSideUnActive, Component)
  public:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace game
