#pragma once
// A shield of golden fleece around the ship. It takes one hit for it, breaks, and grows back after a while.

#include "engine/motion/Animator.h"
#include "game/fight/team/skills/passive/PassiveSkillController.h"

namespace game {

class SkillGoldenFleeceController : public PassiveSkillController {
    COMPONENT(SkillGoldenFleeceController, PassiveSkillController)
  public:
    enum class State { None, Charge, Ready };

    bool IsReady() const { return currentState == State::Ready; }
    void SetUpShot() override;
    void SetUpStopShot() override;  // out of sight, what it has charged stays

    void OnEnabled() override;
    void OnStep() override;

  protected:
    void Install() override;

  private:
    void SetUpBreakShield();
    void Become(State state, const char* clip);

    Ref<Animator> animator;
    State currentState = State::None;
    float timeCountDown = 0;  // charged so far, in seconds
};

}  // namespace game
