#pragma once
// The sixth boss: an old clock with four mice on his wheel. When he breaks, two smaller ones fall out of him,
// and two mice out of each of those: seven forms that share one health bar and one gun. Only when the last of
// them is gone does he show himself who was in there.

#include <vector>

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/base/IBossController.h"

namespace game {

class ClockForm;
class IGunOfBossController;

class MouseClock : public IBossController {
    COMPONENT(MouseClock, IBossController)
  public:
    MouseClock();
    ~MouseClock() override;

    void Install(int hpLevel, int atkLevel, int index) override;
    void TakeDamage(IBulletInfo* from, float hpLost) override;  // his forms do, one after the other
    void OnStep() override;

    // ---- for his forms
    void OnHurt(const ClockForm& form, IBulletInfo* from);
    void ShootFrom(Vec2 place);
    using IBossController::LoseBulletsTo;

  protected:
    Routine Enter() override;
    Routine Attack() override { co_return; }  // his forms do, each by itself
    Routine DoActionDie() override;
    void CountTotalEnemiesKilled(CollectionInfo& info) const override;

  private:
    struct Form {
        TemplateRef looks;
        Vec2 place;  // where it goes when it is let out
        FIELDS(Form, looks, place)
    };
    void LetOut(size_t form, Vec2 from);
    void LetOutNext(size_t broken, Vec2 from);
    void Break(size_t form);
    void SumUp();
    Routine Shoot(Vec2 from, float heading);

    std::vector<Form> forms;  // after the first, two for each that breaks
    Ref<IGunOfBossController> cogs, splinters;
    Ref<ParticleEmitter> flash;
    Ref<Object> core;  // who was in there
    float chargeTime = 0.4f;

    std::vector<float> health;  // of each form, 0 to 1
    std::vector<Spawned<ClockForm>> live;
};

}  // namespace game
