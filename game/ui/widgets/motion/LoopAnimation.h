#pragma once
// Plays a clip again and again with a rest in between: the button of an offer that hops now and then. The
// figure stands still while it is switched off.

#include "engine/motion/Animator.h"
#include "game/Game.h"

namespace game {

class LoopAnimation : public Component {
    COMPONENT(LoopAnimation, Component)
  public:
    void ForceStop();  // until it is enabled anew

    void OnEnabled() override;
    void OnDisabled() override { ForceStop(); }

  private:
    Routine Play();
    void Rest();

    Ref<Animator> animator;
    float LoopInterval = 6;  // seconds from one beginning to the next
    Symbol AnimKey = "Hop";  // begins as the figure stands at rest
};

}  // namespace game
