/*
 * Keeps the shield as a small state machine. The first shot turns None into Ready, a break turns
 * Ready into Charge, and OnStep counts the cooldown and makes it Ready again. Stopping changes
 * only the picture, so a later shot finds the state as it was left.
 */
#include "game/fight/team/skills/passive/SkillGoldenFleeceController.h"

#include "engine/scene/World.h"
#include "game/core/AudioManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(SkillGoldenFleeceController) { AUTHORED(animator); }

void SkillGoldenFleeceController::Install() {
    cooldown = Value("cooldown");
    host->goldenFleece = this;
    host->myCallbackManager.onBreakShield.Add(this, [this] { SetUpBreakShield(); });
}

void SkillGoldenFleeceController::Become(State state, const char* clip) {
    currentState = state;
    animator->Play(clip);
}

void SkillGoldenFleeceController::SetUpShot() {
    if (currentState == State::None) Become(State::Ready, "Ready");
}

void SkillGoldenFleeceController::SetUpBreakShield() {
    if (currentState != State::Ready) return;
    Become(State::Charge, "Break");
    AudioManager::PlaySound("breakShield");
}

void SkillGoldenFleeceController::SetUpStopShot() { animator->Play("ResetAnim"); }

void SkillGoldenFleeceController::OnEnabled() {
    // Indexed by State, so the clips must stand in the order None, Charge, Ready.
    static constexpr const char* looks[]{"ResetAnim", "Charge", "Ready"};
    animator->Play(looks[static_cast<size_t>(currentState)]);
}

// A silenced ship grows nothing, and a hidden one doesn't come here.
void SkillGoldenFleeceController::OnStep() {
    if (currentState != State::Charge || host->IsSilent()) return;
    timeCountDown += FrameTime::step;
    // Summed floats can end a hair below the cooldown. With a step of 0.02 and a cooldown of 1 the
    // bar is 0.99, so a sum of 0.9999 after 50 steps is enough and no 51st is needed.
    constexpr float inexact = FrameTime::step / 2;
    if (timeCountDown < cooldown - inexact) return;
    timeCountDown = 0;
    Become(State::Ready, "Ready");
    AudioManager::PlaySound("createShield");
}

}  // namespace game
