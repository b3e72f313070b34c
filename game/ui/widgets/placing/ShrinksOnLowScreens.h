#pragma once
// Lets a whole landscape keep its proportions where a page is lower than it was drawn for: above a strip of
// advertising, or below a notch. Its anchors and offset put its middle into the middle of the page.

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ShrinksOnLowScreens final : public Component {
    COMPONENT(ShrinksOnLowScreens, Component)
  public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override { Fit(); }

  private:
    void Fit();

    Vec2 scale, offset;  // where there is room
    float share = 1;
};

}  // namespace game
