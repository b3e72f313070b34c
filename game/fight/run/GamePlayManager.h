#pragma once
// The run that is being played, from the moment when its scene appears to the way back to the menu. Everybody
// who fights in it finds the others here. It stands in the scene of the fight; outside one there is none.

#include <map>
#include <memory>
#include <vector>

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/catalogue/progress/ValueTypes.h"
#include "game/fight/combat/TimeScaleManager.h"
#include "game/fight/combat/effects/ShakeController.h"
#include "game/fight/combat/items/ItemContainerController.h"
#include "game/fight/enemies/base/EnemyContainerController.h"
#include "game/fight/enemies/monsters/MagicChestContents.h"
#include "game/fight/run/CallbackInGamePlay.h"
#include "game/fight/run/RunPlan.h"
#include "game/fight/team/ICharacterController.h"
#include "game/player/progress/runs/CollectionInfo.h"

namespace game {

struct CharactorParameterBonus;
struct GamePlayModeInfo;
class BackgroundManager;
class BossHealthBarController;
class IMountController;
class PlayerManager;
class PoolManagerForGamePlay;
class ReviveOffer;
class VictoryPanel;
class WaveManager;

class GamePlayManager : public Component {
    COMPONENT(GamePlayManager, Component)
  public:
    enum class State { none, buyConsumableItem, play, endgame };
    enum class SubState { none, pause, changeMount };

    static GamePlayManager* Current();  // null outside a run

    State currentState = State::none;
    SubState currentSubState = SubState::none;
    bool isChangingStage = false;  // between two stages nobody shoots
    bool isBossDying = false;      // nor is the ship hurt by what is left of the fight

    CallbackInGamePlay callbackManager;
    CollectionInfo collectionInfo;
    std::map<MissionValueType, int> countedForMissions;  // so far: the last scene may add to it

    // ---- who takes part; they join by themselves
    Ref<PlayerManager> playerManager;
    Ref<ICharacterController> ship;  // in play
    Ref<WaveManager> waveManager;
    EnemyContainerController enemyContainer;
    MagicChestContents magicChests;
    ItemContainerController itemGoldContainer, powerUpContainer, itemContainer;
    Ref<BackgroundManager> backgroundManager;
    Ref<ShakeController> shakeController;
    Ref<TimeScaleManager> timeScaleManager;
    Ref<PoolManagerForGamePlay> poolManager;
    Ref<BossHealthBarController> bossHealthBar;
    Holds noPause;                   // while the button for it is away
    Ref<ReviveOffer> reviveOffer;    // none: nobody can go on
    Ref<VictoryPanel> panelVictory;  // none: a victory ends at once

    // ---- what holds in this run
    RunPlan plan;  // whole before anybody is installed
    const GamePlayModeInfo& Rules() const { return *plan.rules; }
    static bool Plays(GamePlayMode mode);  // there is a run, and it is one of these
    std::shared_ptr<CharactorParameterBonus> shipBonus;
    bool keepCharactorAlive = false;  // hits cost nothing, while somebody learns to fly
    bool holdsEgg = false;            // nobody can take the first one before it was told what it is

    IMountController* Ship() const;  // null before there is one
    bool IsUsingDoubleScore() const;
    int StarsByScore() const;  // of a stage that is played for score; with one, it counts as won
    bool IsWonByScore() const { return StarsByScore() > 0; }
    float TimePlayed() const;  // seconds of game time
    double startGameTime = 0;  // of game time
    int countEnemySpawned = 0, countEnemyDied = 0;

    // ---- the player
    void OpenPauseScreen();
    void ClosePauseScreen();
    void Quit();
    bool didQuitByUser = false;

    // ---- its end
    // The first call ends the run. A later one can still make a victory of a defeat, never the other way
    // round.
    virtual void SetUpEndGame(bool isWin);
    bool IsEnding() const { return isEnding; }  // its score is final; the last scene may still be played
    bool hasWon = false;

    void OnCreated() override;
    void OnFocus(bool focused) override;

  private:
    Routine EndGameRoutine();

    Hold backKey;  // pauses
    int countPauseGame = 0;
    bool isEnding = false;
};

}  // namespace game
