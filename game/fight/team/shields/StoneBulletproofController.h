#pragma once
// What stands in the way of the fight: enemies bump into it, and bullets end there, whoever has fired them.
// Nothing breaks it.

#include "game/fight/team/ICharacterController.h"

namespace game {

class StoneBulletproofController : public ICharacterController {
    COMPONENT(StoneBulletproofController, ICharacterController)
  public:
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnParticleTriggerEnter2D(ParticleSystemCollider& hit) override;

  protected:
    // ---- for those who can be broken after all
    virtual bool IsStanding() const { return IsActive(); }
    virtual void OnStruck(IBulletInfo* /*by*/) {}  // null: an enemy
    bool countsBullets = true;                     // among those that were destroyed in this run

  private:
    void ShowHit(Vec2 at) const;
    void Stop(IBulletInfo& shot, Vec2 posOfHit);

    TemplateRef effHitPrefab;
};

}  // namespace game
