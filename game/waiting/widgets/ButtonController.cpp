/*
 * Turns touches into animator triggers and a delayed click. The wait runs as a routine kept in
 * clicking, so that the next press can stop it.
 */
#include "game/waiting/widgets/ButtonController.h"

#include "engine/motion/Animator.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(ButtonController) { AUTHORED(soundOnClicked); }

void ButtonController::Play(const char* trigger) const { GetObject().Get<Animator>().Trigger(trigger); }

void ButtonController::SetEnable() {
    usable = true;
    Play("Normal");
}

void ButtonController::SetDisable() {
    usable = false;
    Play("Disabled");
}

void ButtonController::OnPress(const Touch&) {
    if (!IsUsable()) return;
    if (!soundOnClicked.empty()) AudioManager::PlaySound(soundOnClicked);
    Play("Pressed");
    // A press within the 0.15 seconds after a tap stops the click still pending, so two quick taps
    // give one onClick.
    clicking.Stop();
}

void ButtonController::OnRelease(const Touch&) {
    if (IsUsable()) Play("Released");
}

void ButtonController::OnTap(const Touch&) {
    if (IsUsable()) clicking = StartRoutine(Click());
}

Routine ButtonController::Click() {
    co_await RealSeconds(0.15);
    onClick();
}

}  // namespace game
