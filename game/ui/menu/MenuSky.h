#pragma once
// The evening over the menu. There is one sky: it lies behind home, and rises above it while a full screen is
// open, so that the player stays under the same moon wherever they go.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class MenuSky final : public Component {
    COMPONENT(MenuSky, Component)

  public:
    static MenuSky* Instance();  // null outside the menu

    void CoverHome(bool covers);

    void OnCreated() override;
};

}  // namespace game
