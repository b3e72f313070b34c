#pragma once
// A fan that the blossom peacock throws: it whirls down to the ship in a bow, turns there, and comes half of
// the way back on the other side. A special skill tears it.

#include "game/fight/bosses/base/BossBulletController.h"

namespace game {

class ThrownFan : public BossBulletController {
    COMPONENT(ThrownFan, BossBulletController)
  public:
    void StartShoot(float side, float down, float pace);  // 1: out to the left first

    void RemoveShot(IBulletInfo&) override {}  // whom it strikes doesn't stop it

  private:
    Routine Shoot(float side, float down, float pace);

    Vec2 bow{1.5f, 0};
    float duration = 1.2f;  // of the way there
    float whirl = 720;      // degrees a second
};

}  // namespace game
