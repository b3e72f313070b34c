// What guns fire whose shots can be shot down: it puts a monster in its place, which flies as it was told to.

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/enemies/bullets/MonsterBulletController.h"

namespace game {

class BulletContainMonsterController : public BulletController {
    COMPONENT(BulletContainMonsterController, BulletController)
  public:
    // The ease is dropped here: the monster is only told to move.
    void SetUpMove(Ease) override {
        Release([](MonsterBulletController& monster) { monster.SetUpMove(); });
    }
    void SetUpFollow(Object* target, std::optional<float>) override {
        Release([&](MonsterBulletController& monster) { monster.SetUpFollow(target); });
    }
    void SetUpMoveToFirstPointAndShot(Launch launch, Object* target) override {
        Release(
            [&](MonsterBulletController& monster) { monster.SetUpMoveToFirstPointAndShot(launch, target); });
    }

  private:
    // All three orders end here: a monster from the pool takes this bullet's position, is
    // installed from it and gets the same order in its stead.
    template <class Order>
    void Release(const Order& order) {
        // Before it is installed, an order does nothing and the bullet stays.
        if (!isInstalled) return;
        // With the flag, a bullet turned by 90 puts out a monster turned by 90; without it, by 0.
        const float angle = rotateMonsterToMatchBulletRotation ? GetObject().Angle() : 0;
        auto& monster = Pool::Named(PoolName::monster)
                            .Take(monsterPrefab, Position(), angle)
                            .Get<MonsterBulletController>();
        // Install reads from this bullet, so it comes before SelfDestruction, and the order goes
        // to a monster that is already installed.
        monster.Install(*this, destination);
        order(monster);
        SelfDestruction();
    }

    TemplateRef monsterPrefab;
    bool rotateMonsterToMatchBulletRotation = false;
};
DESCRIBE(BulletContainMonsterController) { AUTHORED(monsterPrefab, rotateMonsterToMatchBulletRotation); }

}  // namespace game
