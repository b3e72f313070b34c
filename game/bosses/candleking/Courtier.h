#pragma once
// Whatever the Candle King brings to the fight. A special skill blows it out at once; nothing slows, burns or
// poisons it.

#include "engine/base/Event.h"
#include "game/bosses/base/IBossUnderlingController.h"

namespace game {

class Courtier : public IBossUnderlingController {
    COMPONENT(Courtier, IBossUnderlingController)
  public:
    Event<> onGone;  // dead or not, once

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpPoison(const IBulletInfo&, float, float, const Component*) override {}
    void DestroyEnemy() override;

  protected:
    void SetStatusEffect(IBulletInfo&, Vec2) override {}
};

}  // namespace game
