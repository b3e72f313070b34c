#pragma once
// What happens in a run, for everybody who fights in it. Whoever does something tells it here; guns, skills,
// pets and panels listen.

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

class IEnemyController;
class IMountController;
struct PartnerInfo;
struct WavePattern;

struct CallbackInGamePlay {
    // ---- how it goes on
    Event<> onReady;  // the ship has come, and waits for a finger
    // The ship takes off. Who still has something to do before the fight adds it; play begins after it.
    Event<std::vector<Routine>&> onTakeOff;
    Event<bool> onPause;  // and back
    Event<> callbackChangeStage, callbackFinishChangeStage;
    Event<> onEnding;         // won or lost; its last scene may follow
    Event<> callbackEndGame;  // nobody fights any more

    // ---- enemies
    Event<float> onStageProgress;                // how much of the way to the boss is done, 0 to 1
    Event<const WavePattern&, int> onBossComes;  // a warning: who, and its level
    Event<> onBossIsThere;                       // and the fight begins
    Event<> callbackFightBoss, callbackFinishBoss;
    Event<> callbackEnemyDie;
    Event<IEnemyController&> onEnemySpawned, onEnemyDied;  // those that count as one of a wave
    Event<IEnemyController&> callbackDestroyEnemy;         // it has left the run, dead or not
    Event<> callbackWhenHaveManyEnemiesInScreen, callbackWhenHaveNotMuchEnemiesInScreen;
    Event<> callbackClearAllObject;  // waves that can are to retreat

    // ---- the ship in play
    Event<Vec2> callbackMountMoved;  // by so much
    Event<> callbackMountIsBleeding;
    Event<> onMountHurt;                         // it goes on after a hit
    Event<int> onLivesChanged;                   // ships that are left
    Event<IMountController&> onGunChanged;       // another gun, or a better one
    Event<const PartnerInfo&> onPartnerAppears;  // the run stands still until they are announced
    Event<float> onPartnerTime;                  // seconds that it still flies; 0: it is over

    // ---- its special skill
    Event<> onSkillStack;                 // one step nearer to it
    Event<> callbackGetSpecialSkillItem;  // it is charged now
    Event<> onSkillWanted;                // by a second finger or a hard press
    Event<> callbackSpecialSkillIsReady;  // the button is charged
    Event<> callbackSpecialSkillIsNotReady;
    Event<> callbackActiveSkillFinished;

    // What skills and equipment add when the result is worked out.
    Event<> callbackBonusGold, callbackBonusScore, callbackBonusExpToPet;
};

}  // namespace game
