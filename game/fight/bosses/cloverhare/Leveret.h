#pragma once
// One of the clover hare's many children. She calls them in flocks, and flings them at the ship or sends them
// down in a dance. Whoever shoots one down has destroyed a bullet, not an enemy.

#include "game/fight/bosses/base/BossPartController.h"
#include "game/fight/combat/HomingMissle.h"

namespace game {

class Leveret : public BossPartController {
    COMPONENT(Leveret, BossPartController)
  public:
    // Each of these goes on until it has left the screen.
    void StartShoot(Vec2 direction, float speed);   // straight on
    void StartMoveZigzag(int side);                 // first to that side: -1 left, 1 right
    void FlyToPlayer(float heading, Object* ship);  // off to there, then after it

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;

  private:
    Routine Shoot(Vec2 direction, float speed);
    Routine MoveZigzag(float side);

    float moveDuration = 0.4f;   // of each leg of its dance
    Vec2 moveDistance{1, 0.5f};  // aside, and down
    float range = 99;            // of a straight flight, should it lead out over the top
    Ref<HomingMissle> missile;
};

}  // namespace game
