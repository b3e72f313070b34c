#pragma once
// Puts its object away when it has been seen for long enough, or when a clip or button says so.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class AutoDisable : public Component {
    COMPONENT(AutoDisable, Component)
  public:
    void SetInactiveSelf() { GetObject().SetActive(false); }
    void DestroyEvent() { GetObject().Destroy(); }

    void OnStarted() override;

  private:
    float time = 1;  // seconds, only the first time that it is shown; 0: not by itself
};

}  // namespace game
