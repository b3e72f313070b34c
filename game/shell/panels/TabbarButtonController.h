#pragma once
// One tab of the tab bar: a button that rises while its page is shown. Its clips "Normal" and "Highlight" say
// how.

#include "engine/ui/Button.h"
#include "game/Game.h"

namespace engine {
class Animator;
}

namespace game {

class TabbarButtonController final : public Button {
    COMPONENT(TabbarButtonController, Button)

  public:
    enum class TabBarButtonState { Normal, Highlighted };

    void SetTabState(TabBarButtonState state);
    TabBarButtonState State() const { return currentState; }
    void SetWidth(float share);  // of the room that all tabs have

    void OnEnabled() override;

  private:
    Ref<Animator> anim;
    TabBarButtonState currentState = TabBarButtonState::Normal;
};

}  // namespace game
