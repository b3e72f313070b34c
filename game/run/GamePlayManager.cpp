#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(GamePlayManager) {}

static Ref<GamePlayManager> current;

GamePlayManager* GamePlayManager::Current() { return current.Get(); }

void GamePlayManager::OnCreated() {
    current = this;
    enemyRules.ReadRemoteValues();
    timeScaleManager = &GetObject().Add<TimeScaleManager>();
}

void GamePlayManager::SetUpEndGame(bool isWin) {
    hasWon = isWin;
    if (IsEnding()) return;
    currentState = State::endgame;
    callbackManager.callbackEndGame();
}

}  // namespace game
