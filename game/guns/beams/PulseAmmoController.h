#pragma once
// A stretch of a beam. It stays where its gun has it and strikes whoever is in it, every tenth of a second.

#include <vector>

#include "game/guns/bullets/BulletController.h"

namespace game {

class PulseAmmoController : public BulletController {
    COMPONENT(PulseAmmoController, BulletController)
  public:
    void Arm(IGunController& gun);
    void Disarm();
    void Refill(IGunController& gun);  // its values have changed

    void SelfDestruction() override {}                                        // its gun ends it
    bool CanStrike(const IEnemyController&) const override { return false; }  // it does so by itself

    void OnCreated() override;
    void OnContactEnter(Collider&, Collider&) override {}
    void OnContactStay(Collider& own, Collider& other) override;

  private:
    struct Hit {
        Ref<Collider> on;
        double at = 0;  // game time
    };
    Ref<Collider> mainCollider;
    std::vector<Hit> lastHits;
};

}  // namespace game
