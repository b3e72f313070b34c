#pragma once
// Where the skill button stands in a run: a little screen with four places, of which the player taps one.

#include "engine/ui/Button.h"
#include "game/Game.h"

namespace game {

class SkillPositionToggles : public Component {
    COMPONENT(SkillPositionToggles, Component)
  public:
    void Refresh();
    void OnEnabled() override { Refresh(); }
    void OnCreated() override;

  private:
    Ref<Toggle> bottomLeft, middleLeft, bottomRight, middleRight;
};

}  // namespace game
