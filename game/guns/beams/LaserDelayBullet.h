#pragma once
// A beam that is planted somewhere and grows upwards, then leaves upwards as it is. Whom it meets holds its
// end up, and is burnt again and again until there is nothing left of it.

#include "engine/contact/Collider.h"
#include "engine/draw/Sprite.h"
#include "game/guns/beams/PulseAmmoController.h"

namespace game {

class LaserDelayBullet : public PulseAmmoController {
    COMPONENT(LaserDelayBullet, PulseAmmoController)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;
    void SelfDestruction() override;

    void OnStep() override;
    void OnContactStay(Collider& own, Collider& other) override;
    void OnReturned() override;

  private:
    void Stretch();

    Ref<BoxCollider> reach;
    Ref<Sprite> ray;
    Ref<Object> spark;      // at its end, while that is held up
    float shotTime = 0.6f;  // seconds that it grows; its speed is that of the end
    float width = 0.3f;

    bool isFired = false, isHeldUp = false;
    float age = 0, length = 0;
};

}  // namespace game
