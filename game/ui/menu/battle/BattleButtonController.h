#pragma once
// The button of a way to play: bright when it is open, dull with a lock on it before that, when a tap says
// what opens it. The way whose page is shown stands out.

#include <functional>

#include "engine/ui/Button.h"
#include "game/ui/menu/battle/BattleController.h"

namespace engine {
class Animator;
}

namespace game {

class BattleButtonController final : public Component {
    COMPONENT(BattleButtonController, Component)

  public:
    enum class State { Normal, Highlighted };
    MEMBER_ENUM_NAMES(State, Normal, Highlighted)

    BattleController::Tab leadsTo{};
    std::function<void()> onChosen;  // of an open way

    void Unlock(bool isShown);
    void Lock(std::string whatOpensIt);
    void SetTabState(State state);

    void OnCreated() override;
    void OnEnabled() override { SetTabState(currentState); }

  private:
    Ref<Animator> anim;
    Ref<Object> chosen;  // what marks the one whose page is shown
    State currentState = State::Normal;
    std::string whatOpensIt;
};

}  // namespace game
