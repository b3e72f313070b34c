#pragma once
// A glow around a ship or pet that shows what holds for it now: double score, a lent weapon, slowed shots.
// Its clips show and hide it.

#include "engine/motion/Animator.h"
#include "game/Game.h"

namespace game {

class AuraController : public Component {
    COMPONENT(AuraController, Component)
  public:
    void SetVisible();
    void Hide();  // it goes out, and is switched off then
    void SetDisable() { GetObject().SetActive(false); }

  private:
    Ref<Animator> animator;
};

}  // namespace game
