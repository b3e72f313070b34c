#pragma once
// Sits on the picture of a loading screen: on very tall screens, which cut off its sides, it moves that a
// little to the left, so that what matters in it is seen.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class BackgroundLoading_Controller : public Component {
    COMPONENT(BackgroundLoading_Controller, Component)
  public:
    void OnCreated() override;
};

}  // namespace game
