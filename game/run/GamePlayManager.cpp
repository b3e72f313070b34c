/*
 * Holds the state of the run in play and makes it reachable through Current, which OnCreated sets.
 * The other methods answer from that state, and SetUpEndGame moves it to its end.
 */
#include "game/run/GamePlayManager.h"

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/services/RemoteConfig.h"
#include "game/team/IMountController.h"
#include "game/team/MountStates.h"

namespace game {

DESCRIBE(GamePlayManager) {}

static Ref<GamePlayManager> current;

GamePlayManager* GamePlayManager::Current() { return current.Get(); }

void GamePlayManager::OnCreated() {
    current = this;
    enemyRules.ReadRemoteValues();
    timeScaleManager = &GetObject().Add<TimeScaleManager>();
    goldGravity = RemoteConfig::Float("gold_gravity");
}

const GamePlayModeInfo& GamePlayManager::Rules() const {
    static const GamePlayModeInfo usual;
    return rules ? *rules : usual;
}

IMountController* GamePlayManager::Ship() const { return dynamic_cast<IMountController*>(ship.Get()); }

bool GamePlayManager::IsUsingDoubleScore() const {
    const IMountController* flying = Ship();
    return flying && flying->states->IsUsingDoubleScore();
}

bool GamePlayManager::IsWonByScore() const {
    // With stars at 500 and 900, a score of 700 finds 500 and counts; an empty list or one of
    // zeros doesn't.
    const auto reached = std::ranges::find_if(
        starChallenge, [this](float star) { return static_cast<float>(collectionInfo.Score()) >= star; });
    return reached != starChallenge.end() && *reached > 0;
}

void GamePlayManager::SetUpEndGame(bool isWin) {
    hasWon = isWin;
    if (IsEnding()) return;
    // Set before the callback, so that listeners already see IsEnding and a further call from one
    // of them returns above.
    currentState = State::endgame;
    callbackManager.callbackEndGame();
}

}  // namespace game
