#pragma once
// A stretch of a beam, or a blade. It stays where its gun has it and strikes whoever is in it, again and
// again.

#include <vector>

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class PulseAmmoController : public BulletController {
    COMPONENT(PulseAmmoController, BulletController)
  public:
    using BulletController::effects;  // of another element, for beams that change it

    void Arm(IGunController& gun);
    void Disarm();
    void Refill(IGunController& gun);  // its values have changed
    float SecondsBetweenStrikes() const { return secondsBetweenStrikes; }

    void SelfDestruction() override {}                                        // its gun ends it
    bool CanStrike(const IEnemyController&) const override { return false; }  // it does so by itself

    void OnCreated() override;
    void OnContactEnter(Collider&, Collider&) override {}
    void OnContactStay(Collider& own, Collider& other) override;

  protected:
    void SetStriking(bool on);

  private:
    struct Hit {
        Ref<Collider> on;
        double at = 0;  // game time
    };
    Ref<Collider> mainCollider;
    float secondsBetweenStrikes = 0.1f;
    std::vector<Hit> lastHits;
};

}  // namespace game
