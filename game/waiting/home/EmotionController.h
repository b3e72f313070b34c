#pragma once
// A bubble over somebody's head that shows how they feel. It pops up by itself and leaves when it is told to.
// Its template is waiting/home/emotion.

#include "engine/motion/Animator.h"
#include "game/Game.h"

namespace game {

class EmotionController final : public Component {
    COMPONENT(EmotionController, Component)
  public:
    void SetDisAppear();
    void Gone() { GetObject().SetActive(false); }  // called by its clip

  private:
    Ref<Animator> myAnimator;
};

}  // namespace game
