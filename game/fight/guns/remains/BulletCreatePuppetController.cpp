// Leaves a decoy where it has killed somebody, now and then.

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/pets/PuppetController.h"

namespace game {

// Draws once for each kill and takes a puppet from the effect pool at the position of the bullet.
class BulletCreatePuppetController : public BulletController {
    COMPONENT(BulletCreatePuppetController, BulletController)
  public:
    void OnEnemyKilled(IBulletInfo&, IEnemyController& killed) override {
        // With this comparison a rate of 0 leaves nothing, even if the share drawn is 0. Bosses
        // never leave one.
        if (killed.IsBoss() || !puppetPrefab || Chance().Share() >= createPuppetRate) return;
        // The template must carry a PuppetController, which is used without a check. Its lifetime
        // and hit points are set before it appears.
        auto& puppet = Pool::Named(PoolName::effect).Take(puppetPrefab, Position()).Get<PuppetController>();
        puppet.Install(timeLifeOfPuppet, hpOfPuppet);
        puppet.SetUpAppear();
    }

  private:
    TemplateRef puppetPrefab;
    float createPuppetRate = 0;  // 0 to 1
    float timeLifeOfPuppet = 5;  // seconds
    int hpOfPuppet = 5;
};
DESCRIBE(BulletCreatePuppetController) {
    AUTHORED(puppetPrefab, createPuppetRate, timeLifeOfPuppet, hpOfPuppet);
}

}  // namespace game
