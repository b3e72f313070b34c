#pragma once
// An enemy that never falls, and tells the weapon range, which is full of them, what each hit did to it.

#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

class MonsterTestController final : public IEnemyController {
    COMPONENT(MonsterTestController, IEnemyController)

  public:
    void InstallForTest(bool armored, int place);

    void OnFrame() override;
    void TakeDamage(IBulletInfo* from, float hpLost) override;

  protected:
    bool EnableHPBar() const override { return false; }
    void SetDamaged(IBulletInfo& shot, Vec2 posOfHit) override;

  private:
    static constexpr float health = 1e6f;
    bool isHit = false;  // and not poisoned
};

}  // namespace game
