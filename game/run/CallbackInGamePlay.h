#pragma once
// What happens in a run, for everybody who fights in it. Whoever does something tells it here; guns, skills,
// pets and panels listen.

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "game/Game.h"

namespace game {

class IEnemyController;
struct WavePattern;

struct CallbackInGamePlay {
    Event<float> onStageProgress;                // how much of the way to the boss is done, 0 to 1
    Event<const WavePattern&, int> onBossComes;  // a warning: who, and its level
    Event<> onBossIsThere;                       // and the fight begins
    Event<> callbackFightBoss, callbackFinishBoss;
    Event<> callbackChangeStage, callbackFinishChangeStage;
    Event<> callbackEnemyDie;
    Event<IEnemyController&> onEnemySpawned, onEnemyDied;  // those that count as one of a wave
    Event<IEnemyController&> callbackDestroyEnemy;         // it has left the run, dead or not
    Event<> callbackWhenHaveManyEnemiesInScreen, callbackWhenHaveNotMuchEnemiesInScreen;
    Event<> callbackActiveSkillFinished;
    Event<Vec2> callbackMountMoved;  // by so much
    Event<> callbackMountIsBleeding;
    Event<> callbackEndGame;
};

}  // namespace game
