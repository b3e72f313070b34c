#pragma once
// A gun that the ship has learnt to fire beside its own: fireballs, ice to both sides, leaves that find their
// way. Its shots are as strong as a part of the ship's. What it fires stands in its template.

#include "game/fight/team/skills/passive/PassiveSkillController.h"

namespace game {

class IGunController;

class SkillGunController : public PassiveSkillController {
    COMPONENT(SkillGunController, PassiveSkillController)
  public:
    void SetUpShot() override;
    void SetUpStopShot() override;
    void SetUpPauseShot() override;
    void SetUpResumeShot() override;

  protected:
    void Install() override;
    void SetUpHostGetPowerUp() override;
    void StartShot(float secondsToWait);

    Ref<IGunController> gun;

  private:
    Routine WaitAndShoot(float seconds);

    Routine starting;
};

// Barrels that fire as the ship's own guns do, from its first level-up item on, and faster with each more.
class SkillExtraGunsController : public SkillGunController {
    COMPONENT(SkillExtraGunsController, SkillGunController)
  public:
    void SetUpShot() override;

  protected:
    void Install() override;
    void SetUpHostGetPowerUp() override;
};

}  // namespace game
