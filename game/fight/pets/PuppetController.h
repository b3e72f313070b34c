#pragma once
// A decoy of the player's side: enemies aim at the nearest one instead of the ship. It takes what they throw
// at it until its hit points or its time are over. Pets and some of their bullets leave them in the battle.

#include "engine/base/Event.h"
#include "game/fight/team/shields/StoneBulletproofController.h"

namespace game {

class PuppetController : public StoneBulletproofController {
    COMPONENT(PuppetController, StoneBulletproofController)
  public:
    Event<Vec2> onGone;  // broken, or its time is over: where it stood

    // Once in each life, then it appears.
    void Install(float timeLife, int hp);
    void SetUpAppear();

    Vec2 Size() const { return size; }

    void TakeDamage(IBulletInfo* from, float hpLost) override;
    virtual void SelfDestruction();

    void OnCreated() override;
    void OnReturned() override;
    void OnDestroyed() override { nextDepth = 0; }

  protected:
    bool IsStanding() const override { return isInstalled && IsActive(); }
    void OnStruck(IBulletInfo* by) override { TakeDamage(by, 1); }

  private:
    static constexpr float smallest = 0.2f;
    static inline float nextDepth = 0;  // each stands behind the one before

    Vec2 size{1, 1};  // by which it is seen
    TemplateRef effDiePrefab;
    float timeToSelfDestruction = 0;
    int hp = 0;
};

}  // namespace game
