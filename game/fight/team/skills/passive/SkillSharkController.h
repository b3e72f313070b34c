#pragma once
// Calls a shark that fights beside the ship. Only a ship with a place for it can have one.

#include "game/fight/team/skills/passive/PassiveSkillController.h"

namespace game {

class MiniPetShark;

class SkillSharkController : public PassiveSkillController {
    COMPONENT(SkillSharkController, PassiveSkillController)
  public:
    void SetUpShot() override;
    void SetUpStopShot() override;

  protected:
    void Install() override;
    void SetUpWhenHostDie() override;

  private:
    TemplateRef miniPetPrefab;
    std::string holder;  // the object of the ship that the shark follows

    Ref<MiniPetShark> shark;
};

}  // namespace game
