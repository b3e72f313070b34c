/*
 * Fills a bar to the share of the stage that the run reports, between 0 and 1. A share of 0
 * empties it at once; others let it glide there and punch the boss's icon.
 */
#include "game/ui/run/counters/FightBossProgressBarController.h"

#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(FightBossProgressBarController) { AUTHORED(imgProgress, boss); }

void FightBossProgressBarController::OnCreated() {
    RunPanel::OnCreated();
    if (GamePlayManager* run = GamePlayManager::Current())
        run->callbackManager.onStageProgress.Add(this,
                                                 [this](float share) { SetProgress(share, share == 0); });
}

void FightBossProgressBarController::SetProgress(float percent, bool setNow) {
    if (!IsActive() || IsDisabledForever()) return;
    filling.Kill();
    // Keeps the goal, not what the bar shows at the moment, so steps added during a glide sum up:
    // 0.2 and twice 0.1 end at 0.4.
    currentPercent = Clamp01(percent);
    if (setNow) return imgProgress->Set(currentPercent);
    filling = Count(this, imgProgress->Value(), currentPercent, 1,
                    [this](double share) { imgProgress->Set(static_cast<float>(share)); });
    PunchScale(*boss, {0.25f, 0.25f}, 0.5f, 3);
}

}  // namespace game
