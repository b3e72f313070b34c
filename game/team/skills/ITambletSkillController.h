#pragma once
// A skill at work in a run: an object that the ship's skill made, and that the ship starts.

#include <functional>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ITambletSkillController : public Component {
    COMPONENT(ITambletSkillController, Component)
  public:
    std::function<void()> onFinished;
    virtual void SetUpShot() = 0;
};

}  // namespace game
