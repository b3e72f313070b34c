#pragma once
// Flies to its place and rests there, in the view, until its gun calls it back.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BulletRecallableController : public BulletController {
    COMPONENT(BulletRecallableController, BulletController)
  public:
    void Recall();  // takes 1 / speed seconds from anywhere
    void OnStep() override;

  protected:
    void OnDestination() override { Halt(); }
};

}  // namespace game
