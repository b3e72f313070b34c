#pragma once
// Shows a sign for a moment whenever its enemy appears. It also counts while the game is paused.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class MonsterWarning : public Component {
    COMPONENT(MonsterWarning, Component)
  public:
    void OnEnabled() override { StartRoutine(Warn()); }

  private:
    Routine Warn();

    float startDelay = 0, warningTime = 2;  // real seconds
    Ref<Object> animHolder;
};

}  // namespace game
