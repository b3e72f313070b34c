#pragma once
// What happens to one ship, for everybody who flies with it: its pets, weapons, skills and shields subscribe
// here.

#include "engine/base/Event.h"
#include "game/Game.h"

namespace game {

struct IMountCallbackManager {
    Event<> onBreakShield;  // a shield has taken a hit for it
    Event<> onFirstTouch;   // once, then forgotten; that touch does nothing else
    Event<> onInstallGun;   // all of its guns are ready
    Event<> onShot, onStopShooting;
    Event<> onBeginSilent, onFinishSilent;
    Event<> onBeginShotSlowly, onFinishShotSlowly;
    Event<> onBeginUseDualGun, onFinishUseDualGun;
    Event<> onHideAndWaitToRevive, onRevive;
    Event<> onStartSetUpDie;            // once, then forgotten
    Event<> onDestroy;                  // it is out of the run; a ship of the squad may come back
    Event<> onCollectItemLevelUp;       // for each level
    Event<> callbackLoadAuraFromSkill;  // its passive skills are there; once, then forgotten
    Event<> onStopUseOtherTempoGun;     // another attack power-up takes its turn; once, then forgotten

    void RemoveAllCallback() { *this = {}; }
};

// Those who listened are told, and have to subscribe again for another time.
inline void RaiseOnce(Event<>& event) {
    Event<> told = std::move(event);
    event = {};
    told();
}

}  // namespace game
