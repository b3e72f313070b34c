#pragma once
// Celebrates a run that was won. It shows itself, and is there until the player closes it.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class VictoryPanel : public Component {
    COMPONENT(VictoryPanel, Component)
  public:
    // What earns a star, in their order, and whether it was reached. Modes without stars show none.
    virtual void Show(std::vector<bool> stars) = 0;
};

}  // namespace game
