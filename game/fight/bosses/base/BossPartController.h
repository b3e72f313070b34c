#pragma once
// What a boss throws, drops or hides behind. A special skill breaks it at once; nothing slows, burns or
// poisons it.

#include "engine/base/Event.h"
#include "game/fight/bosses/base/IBossUnderlingController.h"

namespace game {

class BossPartController : public IBossUnderlingController {
    COMPONENT(BossPartController, IBossUnderlingController)
  public:
    Event<> onGone;  // dead or not, once

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void TakeDamage(IBulletInfo* from, float hpLost) override;
    void SetUpPoison(const IBulletInfo&, float, float, const Component*) override {}
    void DestroyEnemy() override;

  protected:
    void SetStatusEffect(IBulletInfo&, Vec2) override {}
    // For those that fly off: gone once it is so far outside of the screen, except over the top.
    Routine WatchView(float margin);

  private:
    bool stopsShots = false;  // ordinary ones, without being harmed by them
};

}  // namespace game
