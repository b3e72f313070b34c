#pragma once
// Stays with the enemy on which it was planted until its time is over or the enemy is gone. It circles it,
// together with others of its kind, strikes it with each turn, and whoever else comes near.

#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/bullets/clinging/OrbitBulletsHolder.h"

namespace game {

class BulletOrbitController : public BulletController {
    COMPONENT(BulletOrbitController, BulletController)
  public:
    struct Place {
        int index = 0, count = 1;  // among those of its kind there
        float since = 0;           // of its holder's time
    };
    Place place;  // its holder says

    virtual size_t MostOnOneEnemy() const { return 5; }
    void Join(OrbitBulletsHolder& onEnemy, float withTurnsPerSecond);

    bool CanStrike(const IEnemyController& enemy) const override;
    void SelfDestruction() override;
    void OnStep() override;

  protected:
    virtual Vec2 Offset() const;  // from its enemy
    virtual void OnJoined() {}
    virtual void End() { SelfDestruction(); }
    virtual bool StrikesItsEnemy() const { return true; }

    Spawned<OrbitBulletsHolder> holder;

  private:
    float lifeTime = 1;  // seconds
    float age = 0, turnsPerSecond = 0;
    int strikes = 0;  // of its own enemy
    Vec2 offset;
};

// Clings to its enemy, one inside the other. The first whose time is over bursts them all, and so does the
// end of the enemy.
class BulletBubbleController : public BulletOrbitController {
    COMPONENT(BulletBubbleController, BulletOrbitController)
  public:
    size_t MostOnOneEnemy() const override { return 3; }
    bool CanStrike(const IEnemyController&) const override { return false; }

  protected:
    Vec2 Offset() const override { return {}; }
    void OnJoined() override;
    void End() override;
    bool StrikesItsEnemy() const override { return false; }

  private:
    float scaleInc = 0.25f;          // of each further one
    float explosionScaleInc = 0.2f;  // of each burst, for each that bursts with it
};

// What guns of the above fire: it hands the first enemy that it touches to its gun.
class BulletCreateOrbitBulletController : public BulletController {
    COMPONENT(BulletCreateOrbitBulletController, BulletController)
  public:
    bool CanStrike(const IEnemyController&) const override { return false; }
    void OnContactEnter(Collider& own, Collider& other) override;
};

}  // namespace game
