#pragma once
// One of the six candles that burn around the Candle King. It floats after its place in the ring, drips fire
// when he says so, and can be thrown at the ship. While it is out, he is weaker.

#include "game/fight/bosses/base/BossPartController.h"
#include "game/fight/combat/HomingMissle.h"

namespace game {

class Candle : public BossPartController {
    COMPONENT(Candle, BossPartController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void Shoot() { myAnimator->Play("Shoot"); }

    void StartFollow(Object& slot, float smoothTime);
    void StartGather(Vec2 place, float duration);
    void StartFlyToPlayer(int side, Object* ship);  // starts off to that side of it: -1 left, 1 right

  private:
    Routine Follow(Ref<Object> slot, float smoothTime);
    Routine Gather(Vec2 place, float duration);

    Ref<HomingMissle> missile;
    Routine way;
};

}  // namespace game
