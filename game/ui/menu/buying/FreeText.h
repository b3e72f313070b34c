#pragma once
// A label for what costs nothing: all of them have one colour, which gameInformation.json tells.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class FreeText final : public Component {
    COMPONENT(FreeText, Component)

  public:
    void OnStarted() override;
};

}  // namespace game
