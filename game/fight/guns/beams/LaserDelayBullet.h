#pragma once
// A beam that is planted somewhere and grows upwards, then leaves upwards as it is. Whom it meets holds its
// end up and eats it away. It strikes each of them once for each time that they meet, at full strength only
// after it has had a moment to recover.

#include "engine/contact/Collider.h"
#include "engine/draw/Sprite.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class LaserDelayBullet : public BulletController {
    COMPONENT(LaserDelayBullet, BulletController)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;
    void SelfDestruction() override;

    void OnStep() override;
    void OnLateFrame() override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactStay(Collider& own, Collider& other) override;
    void OnContactExit(Collider& own, Collider& other) override;
    void OnReturned() override;

  private:
    void Stretch();
    void EndDelay();

    Ref<BoxCollider> reach;  // hangs from its end, so that hits are seen there
    Ref<Sprite> ray;
    Ref<Object> spark;         // at its end, while that is held up
    float shotTime = 0.6f;     // seconds that it grows; its speed is that of the end
    float delayAttack = 0.2f;  // seconds after a strike until it is as strong again
    float width = 0.3f;

    bool isFired = false, isHeldUp = false;
    float age = 0, length = 0;
    float delayLeft = 0, saveDamage = 0;  // what it holds back meanwhile
};

}  // namespace game
