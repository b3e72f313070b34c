#pragma once
// Means no harm as long as nobody wakes it: each hit makes it angrier, until it stops on its way and lets off
// steam. Then it calms down, and goes on as if nothing had been.

#include "game/fight/enemies/movement/MonsterWithCustomPathController.h"

namespace game {

class Grumbler : public MonsterWithCustomPathController {
    COMPONENT(Grumbler, MonsterWithCustomPathController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    bool IsAngry() const { return static_cast<bool>(rage); }
    void LetOffSteam();  // its clip Angry says when; without one it is at once

  protected:
    void OnRetreat() override;

  private:
    void SetUpAngry();
    Routine Rage();

    int limitToAngry = 5;              // hits
    float timeDelayToCalmDown = 0.2f;  // seconds; ice doesn't count
    Ref<IGunController> angryGun;

    int currentHit = 0;
    Routine rage;
};

}  // namespace game
