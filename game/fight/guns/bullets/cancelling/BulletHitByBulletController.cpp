// Drifts among the shots of enemies, and bursts as soon as one touches it.

#include "game/fight/guns/bullets/cancelling/MeetsBullets.h"

namespace game {

class BulletHitByBulletController : public MeetsBullets {
    COMPONENT(BulletHitByBulletController, MeetsBullets)
  protected:
    void OnMeet(IBulletInfo&, Vec2) override {
        AddEffectExplode(bulletInfo, nullptr, Position());
        SelfDestruction();
    }
};
DESCRIBE(BulletHitByBulletController) {}

}  // namespace game
