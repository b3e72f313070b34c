#pragma once
// The base of everything that the player shoots at: monsters, bosses and their parts, chests, bullets that
// can be shot down.

#include "game/team/ICharacterController.h"

namespace game {

class IEnemyController : public ICharacterController {
    COMPONENT(IEnemyController, ICharacterController)
  public:
    float hp = 0, maxHp = 0;
    bool canBoostElemental = false;

    virtual bool IsBoss() const { return false; }
    float RatioCurrentHp() const { return hp > 0 && maxHp > 0 ? hp / maxHp : 0; }
    bool IsWeak() const { return RatioCurrentHp() < 0.3f; }

    virtual bool IsFreeze() const { return false; }
    virtual bool IsSlow() const { return false; }
    virtual bool IsPoisoned() const { return false; }
    virtual bool IsBurned() const { return false; }

    // A shot of an element that beats its own, or is beaten by it, while such shots count double here.
    virtual void ShowElementBoost(bool /*hurtsMore*/) {}

    // A shot strikes it.
    virtual void SetUpHit(IBulletInfo&, Vec2 /*posOfHit*/) {}
    void OnParticleTriggerEnter2D(ParticleSystemCollider& other) override;
};

}  // namespace game
