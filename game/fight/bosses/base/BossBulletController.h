#pragma once
// A bullet that a boss sends itself, without a gun. A special skill wipes it away at once. It may leave a
// puff behind where it ends.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BossBulletController : public BulletController {
    COMPONENT(BossBulletController, BulletController)
  public:
    void SelfDestruction() override;
    void OnContactEnter(Collider& own, Collider& other) override;

  protected:
    Routine WatchView();  // for kinds that fly by themselves: gone once out of it

  private:
    TemplateRef puff;
};

}  // namespace game
