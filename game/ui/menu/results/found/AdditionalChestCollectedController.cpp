/*
 * Drives one chest cell: a tap is passed on through onClick, a bar can be set and filled, and
 * opening is played with its sounds. ForceStateProgress switches the bar on and puts it at its
 * start, SetProgress then moves it from there, and AnimOpen hides it again. The routines wait in
 * beats of the result screen they belong to.
 */
#include "game/ui/menu/results/found/AdditionalChestCollectedController.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/AudioManager.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "game/ui/menu/results/found/PanelGiftBox_TimeLeft_Controller.h"

namespace game {

DESCRIBE(AdditionalChestCollectedController) {
    AUTHORED(mainAnimator, txtTitle, timeLeft, mainSlider, overlay);
    OPERATIONS(OnRattle);
}

void AdditionalChestCollectedController::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, [this] { onClick(); });
}

void AdditionalChestCollectedController::ForceStateProgress(float progress, const std::string& title) {
    overlay->SetActive(false);
    mainSlider->GetObject().SetActive(true);
    mainSlider->SetSilently(progress);
    txtTitle->SetText(title);
}

void AdditionalChestCollectedController::CountDown(int seconds) { timeLeft->Show(seconds); }

Routine AdditionalChestCollectedController::SetProgress(float progress) {
    // The tween runs beside the beat. When the beat is over the tween is finished and the value
    // set once more, so the bar stands exactly at progress whichever of the two took longer.
    const Tween filling = Count(this, mainSlider->Value(), progress, 0.5f,
                                [this](double share) { mainSlider->SetSilently(static_cast<float>(share)); });
    co_await IGameOverUIController::Of(*this).Beat(0.5);
    filling.Finish();
    mainSlider->SetSilently(progress);
}

Routine AdditionalChestCollectedController::AnimOpen() {
    // Video sign, bar and title go before the animation starts, so that nothing but the chest is
    // seen bursting.
    overlay->SetActive(false);
    mainSlider->GetObject().SetActive(false);
    txtTitle->SetText("");
    mainAnimator->Play("Open");
    co_await IGameOverUIController::Of(*this).Beat(0.7);
    AudioManager::PlaySound("chestOpen");
    co_await IGameOverUIController::Of(*this).Beat(0.4);
}

void AdditionalChestCollectedController::OnRattle() { AudioManager::PlaySound("soundGiftBoxCharge"); }

}  // namespace game
