#pragma once
// A decoy of the player's side: enemies aim at the nearest one instead of the ship. It takes what they throw
// at it until its hit points or its time are over. Pets and some of their bullets leave them in the battle.

#include "game/team/ICharacterController.h"

namespace game {

class PuppetController : public ICharacterController {
    COMPONENT(PuppetController, ICharacterController)
  public:
    // Once in each life, then it appears.
    void Install(float timeLife, int hp);
    void SetUpAppear();

    Vec2 Size() const { return size; }

    void TakeDamage(IBulletInfo* from, float hpLost) override;
    virtual void SelfDestruction();

    void OnParticleTriggerEnter2D(ParticleSystemCollider& hit) override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnCreated() override { GetObject().SetLocalScale(smallest); }
    void OnReturned() override;

  private:
    static constexpr float smallest = 0.2f;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit);
    void ShowHit(Vec2 at) const;

    Vec2 size{1, 1};  // by which it is seen
    TemplateRef effHitPrefab, effDiePrefab;
    float timeToSelfDestruction = 0;
    int hp = 0;
};

}  // namespace game
