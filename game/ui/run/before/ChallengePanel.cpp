/*
 * Ties the clock and the star bar of a timed stage to the run: either one reaching its end ends
 * the stage, and the score moves the bar. Without a time limit nothing is connected.
 */
#include "game/ui/run/before/ChallengePanel.h"

#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"

namespace game {

DESCRIBE(ChallengePanel) { AUTHORED(timer, milestones); }

void ChallengePanel::Begin() {
    GamePlayManager& run = *GamePlayManager::Current();
    if (run.plan.timeLimit <= 0) return;
    const auto endStage = [&run] { run.waveManager->EndStage(); };
    timer->OnFinishedCallBack.Add(this, endStage);
    milestones->OnReachEndPoint.Add(this, endStage);
    milestones->Install(run.plan.starChallenge);
    run.collectionInfo.onScoreChanged.Add(
        this, [this](int score) { milestones->SetProgress(static_cast<float>(score)); });
    run.callbackManager.onEnding.Add(this, [this] { timer->Stop(); });
    // Started last, when what listens to the clock is in place.
    timer->ShowCountdown(run.plan.timeLimit);
}

}  // namespace game
