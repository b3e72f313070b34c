/*
 * Keeps the state of one run: who is in it, whether it is paused and how it ended. OnCreated makes
 * it the one that Current() gives, and counts enemies through the callbacks. A pause changes
 * currentSubState, the ship's touch and the time scale together. An ending sets isEnding first,
 * and currentState only after the last scene; in between, the two tell different things.
 */
#include "game/fight/run/GamePlayManager.h"

#include "game/fight/bosses/interface/BossHealthBarController.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/PoolManagerForGamePlay.h"
#include "game/fight/run/ReviveOffer.h"
#include "game/fight/run/end/VictoryPanel.h"
#include "game/fight/run/end/VictoryScene.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountStates.h"
#include "game/fight/team/PlayerManager.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"

namespace game {

DESCRIBE(GamePlayManager) { AUTHORED(reviveOffer, panelVictory); }

static Ref<GamePlayManager> current;

GamePlayManager* GamePlayManager::Current() { return current.Get(); }

void GamePlayManager::OnCreated() {
    current = this;
    if (!timeScaleManager) timeScaleManager = &GetObject().Add<TimeScaleManager>();
    callbackManager.onEnemySpawned.Add(this, [this](IEnemyController&) { ++countEnemySpawned; });
    callbackManager.onEnemyDied.Add(this, [this](IEnemyController&) { ++countEnemyDied; });
    // The back key pauses only from here on, until EndGameRoutine lets go of it.
    callbackManager.onReady.Add(this, [this] { backKey = BackKey::Does([this] { OpenPauseScreen(); }); });
}

// ---- what others ask

bool GamePlayManager::Plays(GamePlayMode mode) { return current && current->plan.mode == mode; }

// Null too when the one in play is no IMountController.
IMountController* GamePlayManager::Ship() const { return dynamic_cast<IMountController*>(ship.Get()); }

bool GamePlayManager::IsUsingDoubleScore() const {
    const IMountController* flying = Ship();
    return flying && flying->states->IsUsingDoubleScore();
}

int GamePlayManager::StarsByScore() const {
    const auto score = static_cast<float>(collectionInfo.Score());
    // Limits of 0 or less give no star: with 100, 200 and 0, a score of 150 makes one.
    return static_cast<int>(
        std::ranges::count_if(plan.starChallenge, [=](float star) { return star > 0 && score >= star; }));
}

float GamePlayManager::TimePlayed() const {
    return static_cast<float>(World::Current().time.now - startGameTime);
}

// ---- pause

static void HoldShip(IMountController* ship, bool hold) {
    if (!ship) return;
    ship->canTouch = !hold;
}

void GamePlayManager::OpenPauseScreen() {
    if (!CheckLogicGamePlay::CheckCanPause(*this)) return;
    currentSubState = SubState::pause;
    HoldShip(Ship(), true);
    // A tween still running could lift the scale from 0 again.
    timeScaleManager->StopTweenTimeScale();
    TimeScaleManager::SetTimeScale(0);
    callbackManager.onPause(true);
}

void GamePlayManager::ClosePauseScreen() {
    if (currentSubState != SubState::pause) return;
    currentSubState = SubState::none;
    ++countPauseGame;
    callbackManager.onPause(false);
    HoldShip(Ship(), false);
    // Back into the fight with a breath to find the ship; who pauses all the time doesn't get that.
    const float pace = timeScaleManager->currenTimeScale;
    timeScaleManager->StopTweenTimeScale();
    // The first three pauses end with the tween; from the fourth on, the pace is back at once.
    if (countPauseGame > 3)
        TimeScaleManager::SetTimeScale(pace);
    else
        timeScaleManager->TweenTimeScale(0.3f, pace, 0.75f);
}

void GamePlayManager::Quit() {
    callbackManager.onPause(false);
    timeScaleManager->Reset();
    if (!Ship() || IsEnding()) return;
    // Set before the ship is made to die, so that whoever hears of it can already tell why.
    didQuitByUser = true;
    Ship()->ForceToDie(true);
}

void GamePlayManager::OnFocus(bool focused) {
    // Coming back doesn't close the pause; that takes ClosePauseScreen.
    if (!focused && !SceneLoader::Instance().IsLoading()) OpenPauseScreen();
}

// ---- the end

void GamePlayManager::SetUpEndGame(bool isWin) {
    hasWon = hasWon || isWin;
    EffectManager::CleanUp();
    // Marked before onEnding is told, so a listener that calls in again stops here. Such a call
    // still cleans up effects and can turn hasWon to true.
    if (std::exchange(isEnding, true)) return;
    collectionInfo.isScoreFinal = true;
    if (hasWon) {
        // Written before onEnding, so that its listeners find the totals.
        collectionInfo.totalNumberOfEnemies = countEnemySpawned;
        collectionInfo.numEnemiesKilled = countEnemyDied;
    }
    callbackManager.onEnding();
    StartRoutine(EndGameRoutine());
}

Routine GamePlayManager::EndGameRoutine() {
    // A defeat has nothing to wait for and goes straight on to endgame.
    if (hasWon) co_await VictoryScene::Play(this);
    currentState = State::endgame;
    callbackManager.callbackEndGame();
    backKey = {};
}

}  // namespace game
