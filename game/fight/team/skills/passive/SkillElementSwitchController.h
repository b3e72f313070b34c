#pragma once
// Each touch of the screen carries the ship's element one step on, from fire to water to wood: all its shots
// change, and a burst of the new element follows.

#include "engine/motion/Animator.h"
#include "game/catalogue/Element.h"
#include "game/fight/team/skills/passive/PassiveSkillController.h"

namespace game {

class IGunController;

class SkillElementSwitchController : public TouchedSkillController {
    COMPONENT(SkillElementSwitchController, TouchedSkillController)
  public:
    static Element NextElement(Element element);

    void SetUpStopShot() override;

  protected:
    void Install() override;
    void SetUpHostGetPowerUp() override;
    void OnFingerDown(const Finger& finger) override;

  private:
    Routine SwitchElement();
    IGunController& GunOf(Element element) const;

    Ref<IGunController> gunFireElement, gunWaterElement, gunWoodElement;
    Ref<Animator> aura;  // a ring in the new element

    Routine actionSwitchElement;
    bool firstTouch = false;  // that one only takes the ship in hand
};

}  // namespace game
