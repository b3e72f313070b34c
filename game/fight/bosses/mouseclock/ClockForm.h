#pragma once
// One of the seven forms of the mouse clock. It is hit, slowed and beaten by itself, and the boss hears of
// all that: what it loses, he has lost. Nobody can hurt it before it has reached its place.

#include "game/fight/bosses/base/IBossUnderlingController.h"

namespace game {

class MouseClock;

class ClockForm : public IBossUnderlingController {
    COMPONENT(ClockForm, IBossUnderlingController)
  public:
    ClockForm() { tintStrength = 0.3f; }  // as the boss that it is

    Ref<MouseClock> clock;  // the whole

    bool IsBoss() const override { return true; }
    void Run() override;
    void StartFight(Vec2 place);

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void TakeDamage(IBulletInfo* from, float hpLost) override;
    void SetUpSlow(float time, float percentSpeedSlow) override;
    void SetUpPoison(const IBulletInfo& shot, float timePoison, float damagePoison,
                     const Component* cloud) override;
    void SetUpBurned(float timeBurned, float percentDamageBonus) override;

  protected:
    virtual Routine AttackOnce(Vec2 place) = 0;
    void ShootFrom(Object& mouse);
    void OnPaceChanged() override;

  private:
    Routine Fight(Vec2 place);
    // However many forms suffer, the whole is one monster that does.
    template <class Suffer>
    void CountAsOne(Suffer suffer);

    float appearSpeed = 5;
};

}  // namespace game
