#pragma once
// Splits into a fan of its own kind where it strikes, and each of those again, a few times. Whom it has
// struck its pieces strike only once they have left him.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BulletAutoSunderController : public BulletController {
    COMPONENT(BulletAutoSunderController, BulletController)
  public:
    bool CanStrike(const IEnemyController& enemy) const override;
    void OnEnemyHit(IBulletInfo& shot, Object& struck) override;
    void OnContactExit(Collider& own, Collider& other) override;
    void OnReturned() override;

  private:
    int numBulletClone = 3;
    int dDegreeSunder = 20;  // from one to the next
    int maxTimeSunder = 2;   // from the first shot to the last pieces

    int countTimeSunder = 0;
    bool hasStruck = false;  // what goes on after that is harmless
    std::vector<Spawned<Object>> lastEnemies;
};

}  // namespace game
