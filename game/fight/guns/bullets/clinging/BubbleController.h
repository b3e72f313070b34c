#pragma once
// A sticky bubble that an enemy fires. It hurts nobody: it flies into the ship that it meets, and that ship
// shoots slowly for a while.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BubbleController : public BulletController {
    COMPONENT(BubbleController, BulletController)
  public:
    // Once; nothing else moves it from then on. The call is made when it has arrived.
    void SetUpJoin(Object& target, std::function<void()> onFinished);
    void SetUpMove(Ease easing = Ease::Linear) override;

    void OnCreated() override;
    void OnReturned() override;

  private:
    Routine Join(std::function<void()> onFinished);

    Ref<Animator> myAnimator;  // its clip "Disappear" is seen when the ship is gone before it arrives
    bool isJoining = false;
};

}  // namespace game
