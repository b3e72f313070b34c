#pragma once
// Lets what stands in the middle of a page grow on long phones, where there is more room above and below it.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class GrowsOnTallScreens final : public Component {
    COMPONENT(GrowsOnTallScreens, Component)
  public:
    void OnCreated() override;
    void OnEnabled() override { Fit(); }

  private:
    void Fit();

    float largest = 1.14f;  // wider than that it would not fit
};

}  // namespace game
