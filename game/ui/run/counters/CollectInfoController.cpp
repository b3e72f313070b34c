/*
 * Shows the run's score and gold, first as they stand and then counting to each new value that the
 * run reports.
 */
#include "game/ui/run/counters/CollectInfoController.h"

#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(CollectInfoController) { AUTHORED(scoreInfo, goldInfo, coin); }

void CollectInfoController::OnCreated() {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    // Set without counting, so a panel made in the middle of a run doesn't climb from nothing.
    scoreInfo->SetNow(run->collectionInfo.Score());
    goldInfo->SetNow(run->collectionInfo.Gold());
    run->collectionInfo.onScoreChanged.Add(this, [this](int score) { scoreInfo->CountTo(score); });
    run->collectionInfo.onGoldChanged.Add(this, [this](int gold) {
        goldInfo->CountTo(gold);
        PunchScale(*coin, {0.25f, 0.25f}, 0.2f, 2);
    });
}

}  // namespace game
