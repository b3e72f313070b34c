// Goes through a few enemies, and stops in the next.

#include "game/guns/bullets/BulletController.h"

namespace game {

class BulletOfPet93Controller : public BulletController {
    COMPONENT(BulletOfPet93Controller, BulletController)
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
DESCRIBE(BulletOfPet93Controller) { AUTHORED(numHitToTransform); }

}  // namespace game
