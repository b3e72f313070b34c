#pragma once
// Its own bullets hurt nobody: each plants another one on the first enemy that it touches, which stays there
// for a while. Satellites circle their enemy and strike others, bubbles cling to it and burst.

#include "game/fight/guns/patterns/GunNormalController.h"

namespace game {

class IEnemyController;

class GunOrbitController : public GunNormalController {
    COMPONENT(GunOrbitController, GunNormalController)
  public:
    // The carrier flies on when the enemy has as many as it can carry.
    void OnTouchEnemy(BulletController& carrier, IEnemyController& enemy);

  protected:
    void FireBullet(int wave, int index) override;

  private:
    TemplateRef HarmlessBulletPrefab;
    float bulletRotationSpeed = 0.5f;  // turns a second
};

}  // namespace game
