#pragma once
// How much stamina there is of how much, and when the next point comes. It is kept up to date by itself; its
// template is ui/menu/stamina-pill.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class StaminaPill final : public Component {
    COMPONENT(StaminaPill, Component)

  public:
    void OnCreated() override;
    void OnEnabled() override { StartRoutine(CountDown()); }

  private:
    Routine CountDown();
    void Refresh();

    Ref<Label> amount, countdown;
};

}  // namespace game
