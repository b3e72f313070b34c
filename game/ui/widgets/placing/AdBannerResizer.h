#pragma once
// Keeps a screen above the strip of advertising where there is one, so that nothing lies behind it. It stands
// beside the screen's Canvas.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class AdBannerResizer final : public Component {
    COMPONENT(AdBannerResizer, Component)

  public:
    void OnCreated() override;
    void OnEnabled() override { Fit(); }

  private:
    void Fit();

    float offsetTop = 0;                    // with it, in design pixels
    float originTop = 0, originBottom = 0;  // without
};

}  // namespace game
