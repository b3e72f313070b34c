// Goes through a few enemies, and stops in the next.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class PiercingBullet : public BulletController {
    COMPONENT(PiercingBullet, BulletController)
  public:
    void OnEnemyHit(IBulletInfo& shot, Object&) override {
        shot.canPenetrated = ++countHit <= numHitToTransform;
    }

  protected:
    void OnInstalled() override {
        countHit = 0;
        bulletInfo.canPenetrated = true;
    }

  private:
    int numHitToTransform = 2;

    int countHit = 0;
};
DESCRIBE(PiercingBullet) { AUTHORED(numHitToTransform); }

}  // namespace game
