#pragma once
// What happens in a run, for everybody who fights in it. Whoever does something tells it here; guns, skills,
// pets and panels listen.

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "game/Game.h"

namespace game {

class IEnemyController;
struct WavePattern;
class IMountController;
struct PartnerInfo;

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
    Event<> callbackClearAllObject;  // all enemy shots go
    Event<> callbackActiveSkillFinished;
    Event<Vec2> callbackMountMoved;  // by so much
    Event<> callbackMountIsBleeding;
    Event<> callbackEndGame;
    // What skills and equipment add when the result is worked out.
    Event<> callbackBonusGold, callbackBonusScore, callbackBonusExpToPet;

    // ---- for the interface of the run
    Event<int> onLivesChanged;                   // ships that are left
    Event<IMountController&> onGunChanged;       // the ship in play has another gun, or a better one
    Event<> onMountHurt;                         // it goes on after a hit
    Event<const PartnerInfo&> onPartnerAppears;  // the run stands still until they are announced
    Event<float> onPartnerTime;                  // seconds that it still flies; 0: it is over
    Event<> onSkillStack;                        // one step nearer to the special skill
    Event<> callbackGetSpecialSkillItem;         // it is charged now
    Event<> onSkillWanted;                       // by a second finger or a hard press
};

}  // namespace game
