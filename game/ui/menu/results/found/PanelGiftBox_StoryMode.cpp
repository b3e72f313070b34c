/*
 * Shows how far a lost run filled a map's gift box. Install has to come first: it decides whether
 * the panel is seen, puts the bar at the old share and keeps the new one, to which Show then moves
 * it.
 */
#include "game/ui/menu/results/found/PanelGiftBox_StoryMode.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/ui/menu/results/IGameOverUIController.h"

namespace game {

DESCRIBE(PanelGiftBox_StoryMode) { AUTHORED(bar); }

void PanelGiftBox_StoryMode::Install(const DataSubmitScore& result) {
    // With a limit of 200, 50 points give 0.25 and 250 are held at 1; a limit of 0 gives 0 instead
    // of a division by zero.
    const auto share = [limit = result.giftBoxLimitPoint](int point) {
        return limit > 0 ? Clamp01(static_cast<float>(point) / static_cast<float>(limit)) : 0;
    };
    GetObject().SetActive(!result.isWin && !result.hadClearedBefore && result.giftBoxLimitPoint > 0);
    bar->SetSilently(share(result.giftBoxStartPoint));
    end = share(result.giftBoxEndPoint);
}

Routine PanelGiftBox_StoryMode::Show() {
    // A hidden panel, or a bar that gained nothing, costs no waiting and makes no sound.
    if (!IsActive() || end <= bar->Value()) co_return;
    const Tween filling = Count(this, bar->Value(), end, 0.6f,
                                [this](double share) { bar->SetSilently(static_cast<float>(share)); });
    AudioManager::PlaySound("soundGiftBoxCharge");
    co_await IGameOverUIController::Of(*this).Beat(0.6);
    filling.Finish();
    bar->SetSilently(end);
}

}  // namespace game
