#pragma once
// The one way into a run: whoever starts it has decided all of it, and hands over the plan.
//
//     RunPlan plan = RunPlan::Of(GamePlayMode::Endless);
//     plan.wayBack = [] { ShowLeague(); };
//     co_await StartRun(std::move(plan));
//
// Pages of the menu come here through game/ui/menu/battle/RunStart.h, which sees to it that the player may
// fly. A scene that is opened by itself (--scene GamePlay) makes a plan as the save has it.

#include "engine/scene/Routine.h"
#include "game/fight/run/RunPlan.h"

namespace game {

// Ends when the scene of the fight is there. What it has cost comes back to who leaves before take-off.
Routine StartRun(RunPlan plan, int staminaPaid = 0);
int TakeBackStamina();  // once

RunPlan TakePlanOfRun();  // for that scene, once

}  // namespace game
