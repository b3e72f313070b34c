#pragma once
// The way into a run, whichever page of the chooser it begins on: there has to be room for what it may bring
// and stamina to pay for it, the service has to agree, and off it goes.

#include <functional>

#include "game/core/GameSetting.h"
#include "game/net/WebserviceHelper.h"
#include "game/save/DataManager.h"

namespace game {

class BattleController;

struct RunStart {
    GamePlayMode mode{};
    BattleDefaultTab way{};
    int stamina = 0;
    std::function<WebserviceHelper::StartOfRun()> ask;  // the stamina is paid once that was agreed
};

// Ends at once when something is in the way, which the player was told; otherwise with the chooser.
Routine StartRun(BattleController* chooser, RunStart run);

}  // namespace game
