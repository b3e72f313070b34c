#pragma once
// Makes the button on its object lead to another scene.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class OpensScene final : public Component {
    COMPONENT(OpensScene, Component)

  public:
    void OnCreated() override;

  private:
    std::string scene;
};

}  // namespace game
