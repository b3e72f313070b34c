#pragma once
// The guest of live events. It idles on its way until somebody shoots at it; then it hops about in the upper
// half of the view and throws with one hand and the other. It is too lively to be frozen, pushed or pulled; a
// slow it feels.

#include "game/fight/enemies/movement/MonsterWithCustomPathController.h"

namespace game {

class EventMonster01Controller : public MonsterWithCustomPathController {
    COMPONENT(EventMonster01Controller, MonsterWithCustomPathController)
  public:
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpFreeze(float) override {}
    void SetUpKnockBack(float, Vec2) override {}
    void SetUpKnockBack(IBulletInfo&, Vec2) override {}
    void SetUpParalyzed() override {}
    void SetUpGravitated(const GravityInfo&) override {}
    void SetUpDie() override;

    bool IsAttacking() const { return static_cast<bool>(attack); }
    void Throw();  // its clip Attack says when

  private:
    // Held on its way meanwhile: a retreat waits for the end.
    Routine Attack();
    Vec2 NextPlace() const;

    Ref<IGunController> angryGun;
    std::string sfxMove = "foeBoing", sfxAngry = "foeChirp";
    float speedWhenAngry = 10;  // units a second

    Routine attack;
};

}  // namespace game
