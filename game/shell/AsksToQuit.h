#pragma once
// The lowest thing that the back key meets in a scene: it asks whether the player wants to leave the game.

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class AsksToQuit final : public Component {
    COMPONENT(AsksToQuit, Component)

  public:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    Hold backKey;
};

}  // namespace game
