#pragma once
// A passive skill that flies with its ship: a gun beside its own, mini pets, souls, a shield. It is made
// before the ship has its guns, gets ready with them, and from then on does as the ship does. Kinds say how.

#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/team/skills/ITambletSkillController.h"

namespace engine {
struct Finger;
}

namespace game {

class IMountController;
struct IPassiveSkillInfo;

class PassiveSkillController : public ITambletSkillController {
    COMPONENT(PassiveSkillController, ITambletSkillController)
  public:
    // Once.
    void InitFirst(const IPassiveSkillInfo& skill, IMountController& ship, int level);

  protected:
    // ---- what a kind of skill does; all but the first only once it is installed
    virtual void Install() {}                             // the ship has its guns
    virtual void SetUpHostGetPowerUp() {}                 // and they have become stronger
    virtual void SetUpWhenHostDie() { SetUpStopShot(); }  // it is out of the run; one of the squad may return

    // ---- for them
    int Level() const { return level; }
    float Value(std::string_view name) const;  // at its level
    // A share of what a shot of the ship's gun does now.
    float DamageFromHost(std::string_view percent = "percentDamageFromHost") const;
    // For a body that strikes whoever it touches, and is never used up.
    IBulletInfo TouchOfHost(float damage) const;
    bool HostFlies() const;

    Ref<IMountController> host;

  private:
    const IPassiveSkillInfo* skillInfo = nullptr;
    int level = 1;
};

// One that the player can change in flight, by touching the screen anew.
class TouchedSkillController : public PassiveSkillController {
    COMPONENT(TouchedSkillController, PassiveSkillController)
  public:
    void OnFrame() override;

  protected:
    virtual void OnFingerDown(const Finger& finger) = 0;
};

}  // namespace game
