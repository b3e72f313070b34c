#pragma once
// The ship splits: small ones of its kind trail behind it like the segments of a snake, and shoot when it
// does.

#include "game/fight/team/skills/passive/PassiveSkillController.h"

namespace game {

class MiniPetController;

class SkillBodyDivisionController : public PassiveSkillController {
    COMPONENT(SkillBodyDivisionController, PassiveSkillController)
  public:
    const std::vector<Ref<MiniPetController>>& MiniPets() const { return miniPetControllers; }

    void SetUpShot() override;
    void SetUpStopShot() override;

  protected:
    void Install() override;
    void SetUpHostGetPowerUp() override;
    void SetUpWhenHostDie() override;

  private:
    TemplateRef miniPetPrefab;
    Ref<Object> placeHolders;  // has one for each mini pet, where it rests

    std::vector<Ref<MiniPetController>> miniPetControllers;
};

}  // namespace game
