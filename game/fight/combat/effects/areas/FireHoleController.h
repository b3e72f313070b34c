#pragma once
// A hole in the sky that burns for a while. It strikes one of those who are in it at a time, again and again.

#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

class FireHoleController : public ExplosionController {
    COMPONENT(FireHoleController, ExplosionController)
  public:
    FireHoleController() { autoDestroy = false; }
    void SetUpExplode() override;
    void BurnFor(float seconds) { timeLeft = seconds; }  // from now on
    void PutOut();
    bool CanStrike(const IEnemyController&) const override { return false; }  // it strikes by itself
    void OnContactEnter(Collider& own, Collider& other) override { OnContactStay(own, other); }
    void OnContactStay(Collider& own, Collider& other) override;

  private:
    Routine Burn();

    float timeDuration = 2, deltaTimeDamaged = 0.2f;  // seconds, all in all and from one hit to the next
    float radius = 2;
    float timeLeft = 0, timeToVanish = 0;
    float untilHit = 0;
    bool isBurning = false;
};

}  // namespace game
