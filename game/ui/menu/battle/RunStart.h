#pragma once
// The player's way into a run, whichever page it begins on: there has to be room for what it may bring and
// stamina to pay for it, the service has to agree, and off it goes.
//
//     StartRoutine(AskForRun({.stamina = 5,
//                             .ask = [] { return WebserviceHelper::StartGame(); },
//                             .plan = [] { return RunPlan::Of(GamePlayMode::Endless); },
//                             .makeRoom = [this](const char* panel) { LeaveFor(panel); }}));

#include <functional>

#include "game/fight/run/RunPlan.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

struct RunStart {
    int stamina = 0;
    std::function<WebserviceHelper::StartOfRun()> ask;  // the stamina is paid once that was agreed
    std::function<RunPlan()> plan;                      // made then; the answer adds a lent ship
    // Goes where the player can make room first. None: the run brings nothing that needs any.
    std::function<void(const char*)> makeRoom;
};

// Ends at once when something is in the way, which the player was told; otherwise with the menu.
Routine AskForRun(RunStart run);

// One flight with a ship at its best, whoever owns it: it costs nothing and earns nothing. The way back leads
// to where that ship can be had.
Routine TryShip(MountType ship, std::function<void()> wayBack);

}  // namespace game
